/*
 * Collects the notes and checklists attached to a project or task, and counts what waits for
 * review in a project. `linkedOf` takes the rows of `linkedTo`, keeps the active ones that the
 * viewer may see and sorts them into two lists. `pendingReviews` works on the data alone and asks
 * for no viewer's rights.
 */
import type { Viewer } from '../rules/viewer.ts';
import type { Data } from '../store/data.ts';
import type { LinkedContent, Project, Task } from '../store/types.ts';
import { hasUnseenChanges } from './common.ts';
import { countItems } from './completions.ts';

/** The notes and checklists of a task, or those of a project that belong to none of its tasks. */
export function linkedTo(data: Data, owner: Project | Task): LinkedContent[] {
  if (owner.kind === 'task')
    return [...data.notes.by('task', owner.id), ...data.checklists.by('task', owner.id)];
  const rows = [...data.notes.by('project', owner.id), ...data.checklists.by('project', owner.id)];
  // Rows found by project can carry a `taskId` too. Dropping those keeps a task's note from being
  // listed under the project as well.
  return rows.filter((row) => row.taskId === null);
}

export const isActive = (record: { archivedAt: string | null; deletedAt: string | null }) =>
  record.archivedAt === null && record.deletedAt === null;

export function linkedOf(viewer: Viewer, owner: Project | Task) {
  const linkedNotes: object[] = [];
  const linkedChecklists: object[] = [];
  for (const record of linkedTo(viewer.data, owner)) {
    if (!isActive(record) || !viewer.can(record, 'view')) continue;
    const { id, linkOrder, createdAt, updatedAt } = record;
    const rest = { linkOrder, createdAt, updatedAt, hasUnseenChanges: hasUnseenChanges(viewer, record) };
    // Constants are enough, because `isActive` has already let through only records that are
    // neither archived nor deleted.
    const state = { status: 'active', isDeleted: false };
    if (record.kind === 'note') linkedNotes.push({ _id: id, title: record.title, ...rest, ...state });
    else
      linkedChecklists.push({
        _id: id,
        fileName: record.fileName,
        ...rest,
        ...state,
        ...countItems(viewer, record),
      });
  }
  return { linkedNotes, linkedChecklists };
}

/**
 * A task counts once, a checklist once for each unarchived item that is pending: two such tasks
 * and a checklist with three such items give 5.
 */
export function pendingReviews(data: Data, project: Project): number {
  let count = 0;
  for (const task of data.tasks.by('project', project.id)) {
    if (task.review.state === 'pending' && !task.archivedAt) count += 1;
  }
  for (const checklist of data.checklists.by('project', project.id)) {
    if (!isActive(checklist)) continue;
    count += checklist.items.filter((item) => !item.isArchived && item.review.state === 'pending').length;
  }
  return count;
}
