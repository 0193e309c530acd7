import type { Id } from '../../records';
import type { Ledger } from './ledger';
import { isLocalId } from './local-ids';
import { type Fields, isNewTask, isWaiting, type OfflineOperation } from './operation';
import { localIdsIn, mapLocalIds } from './references';

/** The server's id for a local one. An id without a replacement is returned as it is. */
export function translate(ledger: Ledger, id: Id): Id {
  let known = id;
  // A refused creation that was replaced by a copy leads first to the local id of the copy.
  for (let next = ledger.serverIds.get(known); next; next = ledger.serverIds.get(known)) known = next;
  return known;
}

export const withServerIds = <T>(ledger: Ledger, value: T): T =>
  ledger.serverIds.size === 0 ? value : mapLocalIds(value, (id) => translate(ledger, id));

/** Local ids that the server still has to replace. */
export const unknownIdsIn = (ledger: Ledger, body: object): Id[] =>
  localIdsIn(body)
    .map((id) => translate(ledger, id))
    .filter(isLocalId);

export const creationOf = (ledger: Ledger, id: Id): OfflineOperation | undefined =>
  ledger.operations.find(
    ({ operation_type, status, resource_id }) =>
      operation_type === 'create' && status !== 'completed' && resource_id === translate(ledger, id),
  );

/** Whether a record was made offline and its creation given up, so that it will never get a server id. */
export const isGivenUp = (ledger: Ledger, id: Id): boolean =>
  isLocalId(translate(ledger, id)) && !creationOf(ledger, id);

/** The local ids that must be replaced before a change can be sent. A creation's own id doesn't count. */
export function missingIds(ledger: Ledger, operation: OfflineOperation): Id[] {
  const ids = unknownIdsIn(ledger, operation.payload);
  if (operation.operation_type === 'create') return ids.filter((id) => id !== operation.resource_id);
  const own = translate(ledger, operation.resource_id);
  return isLocalId(own) && !ids.includes(own) ? [own, ...ids] : ids;
}

/** Whether a change can't be sent until the user has decided about a refused creation. */
export function isHeldBack(ledger: Ledger, operation: OfflineOperation): boolean {
  return missingIds(ledger, operation).some((id) => {
    const creation = creationOf(ledger, id);
    return creation !== undefined && (creation.status === 'conflict' || isHeldBack(ledger, creation));
  });
}

/** Whether the records have pending changes, which must be sent first. Held-back ones don't count. */
export const hasWaitingChanges = (ledger: Ledger, ids: readonly Id[]): boolean =>
  ledger.operations.some(
    (operation) =>
      ids.includes(operation.resource_id) && isWaiting(operation) && !isHeldBack(ledger, operation),
  );

/** Whether tasks made here wait until the server makes them in this project. Held-back ones don't count. */
export const hasNewTasks = (ledger: Ledger, projectId: Id): boolean =>
  ledger.operations.some(
    (operation) =>
      isNewTask(operation) &&
      operation.payload.projectId === projectId &&
      isWaiting(operation) &&
      !isHeldBack(ledger, operation),
  );

/** Whether a request refers to a record that has no server id yet. */
export const namesUnknownRecord = (ledger: Ledger, path: string, body: Fields): boolean =>
  unknownIdsIn(ledger, body).length > 0 ||
  (path.includes('local') && unknownIdsIn(ledger, { id: decodeURIComponent(path) }).length > 0);
