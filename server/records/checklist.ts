import type * as App from '../../src/data/records.ts';
import type { Viewer } from '../rules/viewer.ts';
import type { Checklist, Item } from '../store/types.ts';
import { commonKeys, linkKeys, showReview } from './common.ts';
import { completionOf, countItems } from './completions.ts';
import type { Whole } from './whole.ts';

export function showChecklist(viewer: Viewer, checklist: Checklist) {
  const { total, done } = countItems(viewer, checklist);
  return {
    ...commonKeys(viewer, checklist),
    fileName: checklist.fileName,
    color: checklist.color,
    items: checklist.items.map((item) => showItem(viewer, checklist, item)),
    images: checklist.images,
    assignees: checklist.people,
    completionMode: checklist.completionMode,
    completionRevision: checklist.completionRevision,
    status: checklist.archivedAt ? 'completed' : 'active',
    ...linkKeys(viewer, checklist),
    total,
    completedCount: done,
  } satisfies Whole<App.Checklist>;
}

export function showItem(viewer: Viewer, checklist: Checklist, item: Item) {
  const creator = viewer.person(item.createdBy);
  return {
    _id: item.id,
    text: item.text,
    color: item.color,
    images: item.images,
    createdByEmail: creator.email,
    createdByName: creator.name,
    ...showCompletion(viewer, checklist, item),
    priority: item.priority,
    startDate: item.startDate,
    dueDate: item.dueDate,
    assignees: item.assignees.map((row) => ({ ...viewer.person(row.userId), actions: row.actions })),
    ...showReview(viewer, item.review),
    isArchived: item.isArchived,
  } satisfies Whole<App.ChecklistItem>;
}

export function showCompletion(viewer: Viewer, checklist: Checklist, item: Item) {
  const own = completionOf(checklist, item, viewer.userId);
  const by = own.done && own.by ? viewer.person(own.by) : null;
  return {
    done: own.done,
    completedByUserId: by?.id ?? null,
    completedByName: by?.name ?? null,
    completedByEmail: by?.email ?? null,
    completedByAvatarUrl: by?.avatarUrl ?? null,
    completedAt: own.done ? own.at : null,
    itemRevision: own.revision,
    completers: Object.values(item.completions)
      .filter((row) => row.done && row.by)
      .map((row) => {
        const { userId, name, email, avatarUrl } = viewer.person(row.by as string);
        return { userId, name, email, avatarUrl };
      }),
  };
}
