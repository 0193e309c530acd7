import type { ShareSource, SourceChecklist } from '../../src/features/sharing/export/source/types.ts';
import { completionOf } from '../records/completions.ts';
import { isActive, linkedTo } from '../records/linked.ts';
import { isOpenLink } from '../rules/sharing.ts';
import type { Data } from '../store/data.ts';
import type { Checklist, Content, LinkedContent, Project, ShareLink, Task } from '../store/types.ts';

/** What a public link shows, or undefined once it has ended or its record lies in the trash. */
export function sharedContent(data: Data, link: ShareLink) {
  const record = data.find(link.kind, link.resourceId);
  const isShown = record && isOpenLink(data, link) && !isTrashed(data, record);
  return isShown ? sourceOf(data, record, link.byUserId) : undefined;
}

/** Tasks have no trash of their own: they go with their project. */
const isTrashed = (data: Data, record: Content): boolean =>
  record.deletedAt !== null ||
  (record.kind === 'task' && data.projects.get(record.projectId)?.deletedAt !== null);

function sourceOf(data: Data, record: Content, userId: string): ShareSource {
  const linkedOf = (owner: Project | Task) => linkedEntries(data, owner, userId);
  if (record.kind === 'note') return { note: record };
  if (record.kind === 'checklist')
    return { checklist: record as SourceChecklist, items: rowsOf(record, userId) };
  if (record.kind === 'task') {
    const children = data.tasks.by('parent', record.id).sort(byOrder).map(showTask);
    return { task: { ...showTask(record), children }, linked: linkedOf(record) };
  }
  const tasks = data.tasks.by('project', record.id).sort(byOrder);
  return {
    project: record,
    tasks: tasks.map(showTask),
    projectLinked: linkedOf(record),
    taskLinked: Object.fromEntries(tasks.map((task) => [task.id, linkedOf(task)])),
  };
}

/** Records without a manual order come last. */
const orderOf = (row: { order?: number | null; linkOrder?: number | null }) =>
  row.order ?? row.linkOrder ?? Number.MAX_SAFE_INTEGER;

const showTask = (task: Task) => ({ ...task, isArchived: task.archivedAt !== null });

const byOrder = (a: Task, b: Task) => orderOf(a) - orderOf(b);

/** In individual mode the ticks are those of whoever made the link. */
const rowsOf = (checklist: Checklist, userId: string) =>
  checklist.items
    .filter((item) => !item.isArchived)
    .map((item) => ({ text: item.text, done: completionOf(checklist, item, userId).done }));

/** In the order in which the app shows them. */
const linkedEntries = (data: Data, owner: Project | Task, userId: string) =>
  linkedTo(data, owner)
    .filter(isActive)
    .sort((a, b) => orderOf(a) - orderOf(b) || Date.parse(a.createdAt) - Date.parse(b.createdAt))
    .map((record) => linkedEntry(record, userId));

const linkedEntry = (record: LinkedContent, userId: string) =>
  record.kind === 'note'
    ? { type: 'note' as const, title: record.title, richContent: record.richContent }
    : { type: 'checklist' as const, title: record.fileName, items: rowsOf(record, userId) };
