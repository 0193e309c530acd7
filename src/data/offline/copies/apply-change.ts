import { idOf } from '../../database';
import type { Id, ResourceType } from '../../records';
import type { Classification, Fields, OperationResource } from '../ledger/operation';
import { applyFields, changeItems, type SavedItem } from './checklist-items';
import { ownersAfter } from './linked-items';
import { isArchivedStatus } from './local-copy';

/** A change with the fields that it sets in its record. `listed` comes from `listedBy`. */
export type RecordChange = Classification & { fields: Fields; listed?: Fields };

type Lists = Record<string, unknown>;
type StoredRecord = Fields;

const LISTS: Record<Exclude<ResourceType, 'task'>, [active: string, archived: string, trash: string]> = {
  project: ['projects', 'archivedProjects', 'trashProjects'],
  note: ['notes', 'archivedNotes', 'trashNotes'],
  checklist: ['checklists', 'archivedChecklists', 'trashChecklists'],
};

export const arraysFor = (type: keyof typeof LISTS) => LISTS[type];

const isRecord = (id: Id) => (record: StoredRecord) => idOf(record) === id;
const recordsIn = (lists: Lists, name: string): StoredRecord[] => (lists[name] as StoredRecord[]) ?? [];

/** The records in the two lists beside `name`: for `notes`, those in `archivedNotes` and `trashNotes`. */
export function sisterLists(copy: object, name: string): StoredRecord[] {
  const names = Object.values(LISTS).find((lists) => lists.includes(name)) ?? [];
  return names.filter((other) => other !== name).flatMap((other) => recordsIn(copy as Lists, other));
}

/** Finds a record in a copy of the data, whichever list it is in. */
export function recordOf(copy: object, type: OperationResource, id: Id): Fields | null {
  const lists = copy as Lists;
  const byProject = (lists.tasksByProject ?? {}) as Record<Id, StoredRecord[]>;
  const places =
    type === 'task'
      ? [...Object.values(byProject), recordsIn(lists, 'assignedTasks')]
      : LISTS[type === 'checklist-progress' ? 'checklist' : type].map((name) => recordsIn(lists, name));
  const isThis = isRecord(id);
  // Search one list after another: joining them would copy the list of all tasks.
  for (const place of places) {
    const found = place.find(isThis);
    if (found) return found;
  }
  return null;
}

/** Applies one change to a copy of the data. Lists that it doesn't touch are shared with the old copy. */
export function applyChange<T extends object>(copy: T, change: RecordChange, scopeKey: string): T {
  const lists = copy as Lists;
  if (change.resourceType === 'task') return { ...copy, ...applyToTasks(lists, change) };
  if (change.resourceType === 'checklist-progress') return { ...copy, ...applyTick(lists, change) };
  const records = applyToRecords(lists, change, LISTS[change.resourceType], scopeKey);
  // A restored record's change doesn't name its place.
  const listed = { ...change.listed, ...recordOf(copy, change.resourceType, change.resourceId) };
  return { ...copy, ...ownersAfter(lists, { ...change, listed }), ...records };
}

/** The ids of a task and of all below it: they go where it goes. */
function branchOf(id: Id, tasks: StoredRecord[]): ReadonlySet<Id> {
  const branch = new Set([id]);
  for (let size = 0; size < branch.size; ) {
    size = branch.size;
    for (const task of tasks) if (branch.has(idOf(task.parentId))) branch.add(idOf(task));
  }
  return branch;
}

function applyToTasks(lists: Lists, { resourceId, operationType, fields }: RecordChange): Lists {
  const byProject = (lists.tasksByProject ?? {}) as Record<Id, StoredRecord[]>;
  const isThis = isRecord(resourceId);
  // Look in all projects: a task's changes rarely name its project.
  const place = Object.keys(byProject).find((project) => byProject[project]!.some(isThis));
  const assigned = recordsIn(lists, 'assignedTasks');

  if (operationType === 'delete' || operationType === 'archive') {
    // An answer may lack the task already, while what was added below it since was just put back.
    const isBelow = (task: StoredRecord) => idOf(task.parentId) === resourceId;
    const home = place ?? Object.keys(byProject).find((project) => byProject[project]!.some(isBelow));
    const branch = branchOf(resourceId, [...(byProject[home ?? ''] ?? []), ...assigned]);
    const rest = (tasks: StoredRecord[]) => tasks.filter((task) => !branch.has(idOf(task)));
    return {
      tasksByProject: home === undefined ? byProject : { ...byProject, [home]: rest(byProject[home]!) },
      assignedTasks: rest(assigned),
    };
  }

  const updated = (tasks: StoredRecord[]) =>
    tasks.some(isThis) ? tasks.map((task) => (isThis(task) ? { ...task, ...fields } : task)) : tasks;
  const target = fields.projectId === undefined ? place : idOf(fields.projectId);
  // The copies have no archived tasks, so an unarchived one is new to them.
  const mayBeNew = operationType === 'create' || operationType === 'unarchive';
  if (target === undefined || (place === undefined && !mayBeNew)) {
    return { tasksByProject: byProject, assignedTasks: updated(assigned) };
  }
  if (target === place) {
    return {
      tasksByProject: { ...byProject, [place]: updated(byProject[place]!) },
      assignedTasks: updated(assigned),
    };
  }
  const known = place === undefined ? undefined : byProject[place]!.find(isThis);
  return {
    tasksByProject: {
      ...byProject,
      ...(place === undefined ? {} : { [place]: byProject[place]!.filter((task) => !isThis(task)) }),
      [target]: [{ ...known, ...fields }, ...(byProject[target] ?? [])],
    },
    assignedTasks: updated(assigned),
  };
}

function applyTick(lists: Lists, { resourceId, fields }: RecordChange): Lists {
  const changed: Lists = {};
  for (const name of LISTS.checklist) {
    const checklists = recordsIn(lists, name);
    if (!checklists.some(isRecord(resourceId))) continue;
    changed[name] = checklists.map((checklist) =>
      isRecord(resourceId)(checklist) ? changeItems(checklist, tickItem(fields)) : checklist,
    );
  }
  return changed;
}

const tickItem =
  ({ itemId, done }: Fields) =>
  (items: readonly SavedItem[]): SavedItem[] =>
    items.map((item) => (idOf(item) === itemId ? { ...item, done, syncStatus: 'pending' } : item));

function applyToRecords(
  lists: Lists,
  { resourceId, operationType, fields }: RecordChange,
  names: [string, string, string],
  scopeKey: string,
): Lists {
  const isThis = isRecord(resourceId);
  const place = names.find((name) => recordsIn(lists, name).some(isThis));
  const isNew = operationType === 'create' && belongsToScope(fields, scopeKey);
  if (place === undefined && !isNew) return {};
  const known = place === undefined ? undefined : recordsIn(lists, place).find(isThis);
  const changed: Lists = {};
  for (const name of names) {
    if (recordsIn(lists, name).some(isThis)) {
      changed[name] = recordsIn(lists, name).filter((record) => !isThis(record));
    }
  }
  if (operationType === 'delete') return changed;
  const target = targetList(names, operationType, fields) ?? place ?? names[0];
  changed[target] = [
    withOwnRevision(known, fields),
    ...((changed[target] as StoredRecord[]) ?? recordsIn(lists, target)),
  ];
  return changed;
}

/**
 * Applies the fields to a record. A pending save may name a newer revision than the record has, as after a merge
 * with the server's items. The record keeps its own then: others may have changed its other fields since.
 */
function withOwnRevision(known: StoredRecord | undefined, fields: Fields): StoredRecord {
  const isBehind = fields.syncStatus && Number(known?.__v) < Number(fields.__v);
  return applyFields(known, isBehind ? { ...fields, __v: known?.__v } : fields);
}

/** Where the record belongs after the change; undefined when it stays in its list. */
function targetList(
  [active, archived, trash]: [string, string, string],
  operationType: string,
  { status }: Fields,
): string | undefined {
  if (operationType === 'trash') return trash;
  if (operationType === 'archive' || operationType === 'completed') return archived;
  if (operationType === 'restore' || operationType === 'unarchive') return active;
  if (status) return isArchivedStatus(status) ? archived : active;
  return undefined;
}

/** Whether a new record belongs to the scope that a stored copy covers. */
export function belongsToScope(record: Fields, scopeKey: string): boolean {
  const workspaceId = idOf(record.workspaceId);
  if (scopeKey.startsWith('workspace:')) return workspaceId === scopeKey.slice('workspace:'.length);
  return scopeKey !== 'access:personal' || workspaceId === '';
}
