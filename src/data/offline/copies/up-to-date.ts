import { now } from '@/platform/clock';
import { TEXTS } from '../../content-fields';
import { idOf } from '../../database';
import type { Id } from '../../records';
import { tickedItem } from '../ledger/classify';
import type { Ledger } from '../ledger/ledger';
import { isLocalId } from '../ledger/local-ids';
import type { Classification, Fields, OfflineOperation } from '../ledger/operation';
import { parseFields } from '../ledger/rows';
import { creationOf, isGivenUp, translate, withServerIds } from '../ledger/translator';
import { applyChange, type RecordChange, sisterLists } from './apply-change';
import { listedBy } from './linked-items';
import { changedFields, createdCopy } from './local-copy';

/** What a queued change does to the copies on this device. */
export function recordChangeOf(operation: OfflineOperation): RecordChange {
  const { resource_type: type, resource_id: id, operation_type: operationType, payload } = operation;
  const what = { resourceType: type, resourceId: id, operationType };
  const change = { ...what, ...listedBy(what, () => parseFields(operation.base_data_json)) };
  if (type === 'checklist-progress') {
    return { ...change, fields: { itemId: tickedItem(operation.request_path), done: payload.done } };
  }
  if (operationType === 'create') {
    return { ...change, fields: createdCopy(type, id, payload, operation.created_at) };
  }
  return { ...change, fields: changedFields(type, id, operationType, payload, operation.updated_at) };
}

/** What a sent change does to an answer that lacks it. */
export function sentChange(change: Classification, path: string, body: Fields): RecordChange {
  const { resourceType: type, resourceId: id, operationType } = change;
  if (type === 'checklist-progress') {
    return { ...change, fields: { itemId: tickedItem(path), done: body.done } };
  }
  // Its time is the server's: by the phone's clock, the copy could count as newer than later ones of the server.
  const { syncStatus, updatedAt, ...fields } = changedFields(type, id, operationType, body, now());
  return { ...change, fields };
}

export const sentOperation = ({
  resource_type: resourceType,
  resource_id: resourceId,
  operation_type: operationType,
  request_path,
  payload,
}: OfflineOperation): RecordChange =>
  sentChange({ resourceType, resourceId, operationType }, request_path, payload);

/**
 * Whether copies show a queued change. They leave out refused ones until the person has decided, and what another
 * window has left until the server has it: it would hide what waits here, and the next edit would replace that unseen.
 * Only a record that the other window has made itself is shown with all that was written there.
 */
export const isInCopies = (ledger: Ledger, { status, resource_id, payload }: OfflineOperation): boolean =>
  status !== 'conflict' &&
  status !== 'completed' &&
  (payload.window === undefined || payload.window === creationOf(ledger, resource_id)?.payload.window);

/**
 * A waiting text covers what others have written since, so the copy gets the revision that the text was written on:
 * on a newer one, the server would let the next save replace theirs.
 */
function covering(operation: OfflineOperation): RecordChange {
  const change = recordChangeOf(operation);
  const { baseRevision } = operation.payload;
  const hasText = operation.operation_type === 'update' && TEXTS.some((name) => name in operation.payload);
  return hasText && baseRevision != null
    ? { ...change, fields: { ...change.fields, __v: Number(baseRevision) } }
    : change;
}

/** The queued changes that copies show. */
export const waitingChanges = (ledger: Ledger): RecordChange[] =>
  ledger.operations.filter((operation) => isInCopies(ledger, operation)).map(covering);

/** Applies a user's pending changes to a copy, and replaces local ids with the server's. */
export function applyPendingOperations<T extends object>(copy: T, scopeKey: string, ledger: Ledger): T {
  return waitingChanges(ledger).reduce(
    (data, change) => applyChange(data, change, scopeKey),
    withKnownRecords(copy, ledger),
  );
}

const REFERENCES = ['_id', 'projectId', 'parentId', 'taskId'];

const namesLocalId = (record: Fields) => REFERENCES.some((name) => isLocalId(record?.[name]));
const hasLocalIds = (list: unknown): list is Fields[] => Array.isArray(list) && list.some(namesLocalId);

/** Replaces local ids by those that the server has given since. */
export function withKnownRecords<T extends object>(copy: T, ledger: Ledger): T {
  // Without queued changes and known ids, there is nothing to replace.
  if (ledger.serverIds.size === 0 && ledger.operations.length === 0) return copy;
  const changed: Record<string, unknown> = {};
  for (const [name, list] of Object.entries(copy)) {
    if (!hasLocalIds(list)) continue;
    // Drop a record whose copy from the server is already in another list, such as the archive.
    const moved = new Set(sisterLists(copy, name).map(idOf));
    changed[name] = knownRecords(list, ledger).filter((record) => !moved.has(idOf(record)));
  }
  const { tasksByProject = {} } = copy as { tasksByProject?: Record<Id, Fields[]> };
  if (Object.entries(tasksByProject).some(([id, tasks]) => isLocalId(id) || hasLocalIds(tasks))) {
    changed.tasksByProject = knownTasks(tasksByProject, ledger);
  }
  return Object.keys(changed).length > 0 ? { ...copy, ...changed } : copy;
}

function knownTasks(byProject: Record<Id, Fields[]>, ledger: Ledger): Record<Id, Fields[]> {
  const known: Record<Id, Fields[]> = {};
  for (const [localId, tasks] of Object.entries(byProject)) {
    const id = translate(ledger, localId);
    if (!isGivenUp(ledger, id)) known[id] = knownRecords([...(known[id] ?? []), ...tasks], ledger);
  }
  return known;
}

/** Whether the creation of a record was refused or given up. Fresh copies don't have it either. */
const isHidden = (ledger: Ledger, id: Id): boolean =>
  isGivenUp(ledger, id) || creationOf(ledger, id)?.status === 'conflict';

/** Drops hidden records. If a record is there under both its ids, only the server's copy stays. */
function knownRecords(records: Fields[], ledger: Ledger): Fields[] {
  if (!hasLocalIds(records)) return records;
  const known = new Map<Id, Fields>();
  for (const record of records) {
    const translated = withServerIds(ledger, record);
    const id = idOf(translated);
    const isServers = translated === record;
    if (!isHidden(ledger, id) && (isServers || !known.has(id))) known.set(id, translated);
  }
  return [...known.values()];
}
