import { referenceId } from '@/data/identity';
import type { Change as ChangeOf } from '@/data/layers';
import { serverIdOf } from '@/data/offline';
import type { Id, Project, Task } from '@/data/records';
import { entriesOfOwner, type LinkedOwner, type LinkedResourceEntry } from '../rules/linked-entries';

/** All tasks of one project, at any depth, and the project. Never changed in place. */
export type ProjectData = { readonly tasks: readonly Task[]; readonly project: Project | null };

/** A change of a project's data. Records that it doesn't touch stay the same objects. */
export type Change = ChangeOf<ProjectData>;

const replaceAt = <T>(list: readonly T[], at: number, entry: T): T[] =>
  list.map((other, index) => (index === at ? entry : other));

/** A task made offline may meanwhile have the id that the server gave it. */
const isTask = (id: Id) => {
  const wanted = serverIdOf(String(id));
  return (task: Task) => serverIdOf(String(task._id)) === wanted;
};

/** The new data, but with the old object of each record that hasn't changed: it isn't rendered again then. */
export function keepSameRecords(before: ProjectData, after: ProjectData): ProjectData {
  const known = new Map(before.tasks.map((task) => [task._id, task]));
  const keep = <T>(old: T | undefined, fresh: T): T =>
    old && JSON.stringify(old) === JSON.stringify(fresh) ? old : fresh;
  return {
    project: keep(before.project, after.project),
    tasks: after.tasks.map((task) => keep(known.get(task._id), task)),
  };
}

const changeTask =
  (id: Id, change: (task: Task) => Task): Change =>
  (data) => {
    const isThis = isTask(id);
    const at = data.tasks.findIndex(isThis);
    const task = data.tasks[at];
    const changed = task && change(task);
    return !changed || changed === task ? data : { ...data, tasks: replaceAt(data.tasks, at, changed) };
  };

export const patchTask = (id: Id, fields: Partial<Task>): Change =>
  changeTask(id, (task) => ({ ...task, ...fields }));

/** Adds a task, or writes its fields into the one that is there already. */
export const putTask =
  (task: Task): Change =>
  (data) =>
    data.tasks.some(isTask(task._id))
      ? patchTask(task._id, task)(data)
      : { ...data, tasks: [...data.tasks, task] };

/** Removes tasks together with everything below them. */
export const removeTasks =
  (ids: readonly Id[]): Change =>
  (data) => {
    const gone = new Set(ids.map(serverIdOf));
    for (let size = -1; size !== gone.size; ) {
      size = gone.size;
      for (const task of data.tasks) {
        if (gone.has(serverIdOf(referenceId(task.parentId)))) gone.add(serverIdOf(String(task._id)));
      }
    }
    return { ...data, tasks: data.tasks.filter((task) => !gone.has(serverIdOf(String(task._id)))) };
  };

export const patchProject =
  (fields: Partial<Project>): Change =>
  (data) =>
    data.project ? { ...data, project: { ...data.project, ...fields } } : data;

/** Gives each listed task its new place among its siblings. */
export const setOrder =
  (orders: ReadonlyMap<Id, number | null>): Change =>
  (data) => ({
    ...data,
    tasks: data.tasks.map((task) => {
      const order = orders.get(String(task._id));
      return order === undefined || order === task.order ? task : { ...task, order };
    }),
  });

/**
 * Changes an owner's linked notes and checklists, and numbers them again. `rule` returns the same list for no
 * change. Drafts are left out: they belong to the state of the screen.
 */
export const setLinkedEntries =
  (owner: LinkedOwner, rule: (entries: LinkedResourceEntry[]) => LinkedResourceEntry[]): Change =>
  (data) => {
    const listsAfter = (record: Project | Task) => {
      const before = entriesOfOwner(record);
      const after = rule(before);
      return after === before ? null : listsOf(after.filter(({ item }) => !item._draft));
    };
    if (owner !== 'project') {
      return changeTask(owner, (task) => {
        const lists = listsAfter(task);
        return lists ? { ...task, ...lists } : task;
      })(data);
    }
    const lists = data.project && listsAfter(data.project);
    return lists ? patchProject(lists)(data) : data;
  };

function listsOf(entries: LinkedResourceEntry[]) {
  const numbered = entries.map(({ type, item }, linkOrder) => ({ type, item: { ...item, linkOrder } }));
  const itemsOf = (wanted: string) => numbered.filter(({ type }) => type === wanted).map(({ item }) => item);
  return { linkedNotes: itemsOf('note'), linkedChecklists: itemsOf('checklist') };
}

/**
 * Changes one linked item. Its place among the others stays. If it gets its id only now, the project may have been
 * read meanwhile: the server's copy of the same item goes.
 */
export const patchLinked = (
  owner: LinkedOwner,
  type: LinkedResourceEntry['type'],
  id: Id,
  fields: Partial<LinkedResourceEntry['item']>,
): Change => {
  const name = type === 'note' ? 'linkedNotes' : 'linkedChecklists';
  const patched = <T extends Project | Task>(record: T): T => {
    const items = (record[name] ?? []) as LinkedResourceEntry['item'][];
    const at = items.findIndex((item) => serverIdOf(String(item._id)) === serverIdOf(String(id)));
    const item = items[at];
    const isNews = item && Object.entries(fields).some(([key, value]) => item[key as '_id'] !== value);
    if (!isNews) return record;
    const changed = { ...item, ...fields };
    const others = items.filter((other) => other === item || other._id !== changed._id);
    return { ...record, [name]: replaceAt(others, others.indexOf(item), changed) };
  };
  if (owner !== 'project') return changeTask(owner, patched);
  return (data) => {
    const project = data.project && patched(data.project);
    return project === data.project ? data : { ...data, project };
  };
};

/** Several changes as one. */
export const together =
  (...changes: Change[]): Change =>
  (data) =>
    changes.reduce((changed, change) => change(changed), data);
