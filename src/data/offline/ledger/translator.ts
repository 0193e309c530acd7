import type { Id } from '../../records';
import type { Ledger } from './ledger';
import { isLocalId } from './local-ids';
import { type Fields, isWaiting, type OfflineOperation } from './operation';
import { localIdsIn, mapLocalIds } from './references';

/** The server's id of a record that was made offline; any other id, and one not known yet, as it is. */
export function translate(ledger: Ledger, id: Id): Id {
  let known = id;
  // A copy that took the place of a refused creation has a local id of its own at first.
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
    (operation) => operation.operation_type === 'create' && operation.resource_id === translate(ledger, id),
  );

/** A record made here whose creation was given up: nothing can reach it any more. */
export const isGivenUp = (ledger: Ledger, id: Id): boolean =>
  isLocalId(translate(ledger, id)) && !creationOf(ledger, id);

/** The ids without which the server can't understand a queued change. A creation brings its own. */
export function missingIds(ledger: Ledger, operation: OfflineOperation): Id[] {
  const ids = unknownIdsIn(ledger, operation.payload);
  if (operation.operation_type === 'create') return ids.filter((id) => id !== operation.resource_id);
  const own = translate(ledger, operation.resource_id);
  return isLocalId(own) && !ids.includes(own) ? [own, ...ids] : ids;
}

/** A change that can't be sent before the person has settled a refused creation. */
export function isHeldBack(ledger: Ledger, operation: OfflineOperation): boolean {
  return missingIds(ledger, operation).some((id) => {
    const creation = creationOf(ledger, id);
    return creation !== undefined && (creation.status === 'conflict' || isHeldBack(ledger, creation));
  });
}

/** Whether the records have changes that must reach the server first. What is held back delays nothing. */
export const hasWaitingChanges = (ledger: Ledger, ids: readonly Id[]): boolean =>
  ledger.operations.some(
    (operation) =>
      ids.includes(operation.resource_id) && isWaiting(operation) && !isHeldBack(ledger, operation),
  );

/** Whether a request names a record that the server has no id for yet. */
export const namesUnknownRecord = (ledger: Ledger, path: string, body: Fields): boolean =>
  unknownIdsIn(ledger, body).length > 0 ||
  (path.includes('local') && unknownIdsIn(ledger, { id: decodeURIComponent(path) }).length > 0);
