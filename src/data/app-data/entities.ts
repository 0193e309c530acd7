import { applyShown, arraysFor, belongsToScope, isArchivedStatus, serverIdOf } from '../offline';
import { ownEntry } from '../own-entry';
import type { Id, Task } from '../records';
import { keptList } from './keep-unchanged';
import { getAppDataSnapshot, updateScopes } from './memory';
import { scopeKeyOf } from './scope';
import type { AppData, CachedEntity, CachedEntityType, ListOrderPlacement } from './types';

// Screens may still know a record by the id that it had before the server gave it one.
const isRecord = (id: Id) => {
  const wanted = serverIdOf(String(id));
  return (record: { _id?: unknown }) => serverIdOf(String(record._id)) === wanted;
};

const listed = (data: AppData, name: string) => data[name as 'projects'] as unknown as CachedEntity[];

export function patchCachedTask(taskId: Id, patch: Partial<Task>): void {
  if (!taskId) return;
  const isThis = isRecord(taskId);
  const patched = (tasks: Task[]) => tasks.map((task) => (isThis(task) ? { ...task, ...patch } : task));
  updateScopes((data) => ({
    ...data,
    assignedTasks: patched(data.assignedTasks),
    tasksByProject: Object.fromEntries(
      Object.entries(data.tasksByProject).map(([project, tasks]) => [project, patched(tasks)]),
    ),
  }));
}

export function patchCachedProjectTasks(projectId: Id, tasks: Task[]): void {
  const id = serverIdOf(projectId);
  updateScopes((data, _, isCurrent) => {
    const known = ownEntry(data.tasksByProject, id);
    if (!known && !isCurrent) return null;
    const kept = keptList(known ?? [], tasks);
    return kept === known ? null : { ...data, tasksByProject: { ...data.tasksByProject, [id]: kept } };
  });
}

export function patchCachedListOrder(listKey: string, order: ListOrderPlacement[]): void {
  updateScopes((data) =>
    data.listOrders ? { ...data, listOrders: { ...data.listOrders, [listKey]: order } } : null,
  );
}

export function findCachedEntity<T extends CachedEntity = CachedEntity>(
  type: CachedEntityType,
  id: Id,
  snapshot: AppData | null = getAppDataSnapshot(),
): T | null {
  if (!snapshot || !id) return null;
  const isThis = isRecord(id);
  for (const name of arraysFor(type)) {
    const found = listed(snapshot, name).find(isThis);
    if (found) return found as T;
  }
  return null;
}

/**
 * Updates a record in every cached scope that has it. If the current scope lacks it, adds it there, unless it
 * may belong to another scope.
 */
export function upsertCachedEntity<T extends Partial<CachedEntity>>(type: CachedEntityType, record: T): T {
  if (!record._id) return record;
  const isThis = isRecord(record._id);
  const names = arraysFor(type);
  updateScopes((data, filter, isCurrent) => {
    const places = names.filter((name) => listed(data, name).some(isThis));
    if (places.length > 0) {
      const apply = (known: CachedEntity) => (isThis(known) ? applyShown(known, record) : known);
      const lists = places.map((name) => [name, keptList(listed(data, name), listed(data, name).map(apply))]);
      return { ...data, ...Object.fromEntries(lists) };
    }
    // A queued edit is answered with the fields that it sets, even if its record has been deleted meanwhile.
    if (!('createdAt' in record)) return null;
    const scopeKey = scopeKeyOf(filter);
    if (!isCurrent || scopeKey === 'access:personal' || !belongsToScope(record, scopeKey)) return null;
    const [active, archived, trash] = names;
    const target = record.isDeleted ? trash : isArchivedStatus(record.status) ? archived : active;
    return { ...data, [target]: [record, ...listed(data, target)] };
  });
  return record;
}

export function removeCachedEntity(type: CachedEntityType, id: Id): void {
  if (!id) return;
  const isThis = isRecord(id);
  updateScopes((data) => {
    const places = arraysFor(type).filter((name) => listed(data, name).some(isThis));
    if (places.length === 0) return null;
    const rest = places.map((name) => [name, listed(data, name).filter((record) => !isThis(record))]);
    return { ...data, ...Object.fromEntries(rest) };
  });
}
