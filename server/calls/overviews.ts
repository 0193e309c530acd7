import type { Api, Call } from '../calls.ts';
import { showItem } from '../records/checklist.ts';
import { completionOf } from '../records/completions.ts';
import { show } from '../records/content.ts';
import { isActive } from '../records/linked.ts';
import { meOf } from '../records/people.ts';
import { acquaintances } from '../rules/people/acquaintances.ts';
import { latestFirst, recordsIn } from '../rules/scope.ts';
import type { Content, ContentKind } from '../store/types.ts';

const kinds: ContentKind[] = ['project', 'task', 'note', 'checklist'];

// Lists that gather records of several kinds.
export function overviewCalls(api: Api) {
  api.get('/api/me/storage', storage);
  api.get('/api/me/assignments', assignments);
  api.get('/api/me/checklist-items', assignedItems);
}

function storage(call: Call) {
  const { query, user, viewer } = call;
  const isTrash = query.scope === 'trash';
  const stored = (kind: ContentKind) =>
    recordsIn(call, kind, isTrash ? 'trash' : 'archive').filter(
      (row) => !isTrash || viewer.can(row, 'delete'),
    );
  // Subtasks that were archived with their task aren't listed: they are restored with it.
  const tasks = isTrash
    ? []
    : recordsIn(call, 'task', 'archive').filter(
        ({ archivedWith }) => !call.env.data.tasks.get(archivedWith)?.archivedAt,
      );
  const lists = {
    projects: stored('project'),
    notes: stored('note'),
    checklists: stored('checklist'),
    tasks,
  };
  const showAll = (records: Content[]) => records.map((record) => () => show(viewer, record));
  return {
    projects: showAll(lists.projects),
    notes: showAll(lists.notes),
    checklists: showAll(lists.checklists),
    tasks: showAll(lists.tasks),
    users: acquaintances(call, Object.values(lists).flat()),
    currentUser: meOf(call.env, user),
  };
}

function assignments(call: Call) {
  const { query, viewer } = call;
  const wanted = kinds.filter((kind) => !query.type || query.type === 'all' || query.type === kind);
  const rows = wanted
    .flatMap((kind): Content[] => recordsIn(call, kind, 'active'))
    .filter((record) => viewer.access(record).isAssigned && !isWithinListed(call, record))
    .sort(latestFirst);
  const limit = Math.min(Math.max(Number(query.limit) || 20, 1), 100);
  const page = Math.max(Number(query.page) || 1, 1);
  const shown = rows.slice((page - 1) * limit, page * limit);
  return {
    data: {
      items: shown.map((record) => () => ({ ...show(viewer, record), type: record.kind })),
      pagination: { page, limit, total: rows.length, pages: Math.ceil(rows.length / limit) },
      users: acquaintances(call, shown),
    },
  };
}

/** True for what `assignments` leaves out: the caller finds it in its project, or below a listed task. */
function isWithinListed({ env, viewer }: Call, record: Content): boolean {
  if (record.kind === 'project') return false;
  const project = env.data.projects.get(record.projectId);
  // The tasks of an archived or trashed project are left out too, its notes and checklists aren't.
  if (project && !isActive(project)) return record.kind === 'task';
  if (project && viewer.can(project, 'view')) return true;
  if (record.kind !== 'task') return false;
  for (
    let parent = env.data.tasks.get(record.parentId);
    parent;
    parent = env.data.tasks.get(parent.parentId)
  ) {
    if (viewer.access(parent).isAssigned) return true;
  }
  return false;
}

function assignedItems({ env, user, viewer }: Call) {
  const { projects, tasks, checklists } = env.data;
  const rows = [...checklists.all()]
    .filter(isActive)
    .flatMap((checklist) =>
      checklist.items
        .filter((item) => !item.isArchived && viewer.ownActions(checklist, item))
        .map((item) => ({ checklist, item, done: completionOf(checklist, item, user.id).done })),
    );
  rows.sort((a, b) => Number(a.done) - Number(b.done) || compareDates(a.item.dueDate, b.item.dueDate));
  return {
    items: rows.map(({ checklist, item }) => {
      const project = projects.get(checklist.projectId);
      const task = tasks.get(checklist.taskId);
      const { id, fileName, workspaceId } = checklist;
      return {
        checklist: { _id: id, fileName, workspaceId },
        item: showItem(viewer, checklist, item),
        ...(project ? { project: { _id: project.id, name: project.name } } : {}),
        ...(task ? { task: { _id: task.id, title: task.title } } : {}),
      };
    }),
  };
}

/** Things without a date come last. */
const compareDates = (a: string | null, b: string | null) => (a ?? '9').localeCompare(b ?? '9');
