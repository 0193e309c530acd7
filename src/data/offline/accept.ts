import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { idOf } from '../database';
import { isSameContent } from '../is-same';
import type { Id } from '../records';
import type { RecordChange } from './copies/apply-change';
import { asRuled } from './copies/approval-mark';
import { announceItemIds, applyFields, newItemIds, withItemIds } from './copies/checklist-items';
import { listedBy } from './copies/linked-items';
import { announceChange } from './copies/local-changes';
import { reportWrite } from './copies/reads-in-flight';
import { keepDone } from './copies/stored-copies';
import { readStoredRecord, removeResource, writeStoredRecord } from './copies/stored-records';
import { recordChangeOf, sentOperation, waitingChanges } from './copies/up-to-date';
import { changeLedger, type Ledger } from './ledger/ledger';
import { localIdOf } from './ledger/local-ids';
import type { Fields, OfflineOperation } from './ledger/operation';
import { localIdsIn } from './ledger/references';
import { noteCreated, parseFields } from './ledger/rows';
import { translate, withServerIds } from './ledger/translator';
import { dependencyOf, isMadeOnOlder, isMadeWithout } from './merge';
import { tidyLedger } from './tidy';

/** The record in an answer that may wrap it in `data`; null for an answer without one. */
function recordIn(answer: unknown): (Fields & { _id: Id }) | null {
  const body = answer as { data?: Fields } & Fields;
  for (const record of [body, body?.data]) {
    const id = idOf(record ?? '');
    if (id && typeof record === 'object') return { ...record, _id: id };
  }
  return null;
}

/** The server has accepted a creation, but its answer lacks the new record's id. */
export class NamelessRecord extends Error {
  constructor() {
    super('Sunucu yeni kaynak kimliği döndürmedi.');
  }
}

/** A save of items sets `__v`, the revision that they were changed on. Once it is accepted, the answer's counts. */
const onNewRevision = (fields: Fields, record: Fields | null): Fields =>
  record && '__v' in fields ? { ...fields, __v: record.__v } : fields;

/** Whether the copies lack the record until the answer brings it: they have no archived tasks. */
const bringsRecord = ({ resourceType, operationType }: RecordChange): boolean =>
  operationType === 'create' || (resourceType === 'task' && operationType === 'unarchive');

/** Reports an accepted change to the reads in flight, with the values that the server gave it. */
function reportAnswer(sent: RecordChange, answer: unknown): void {
  const record = recordIn(answer);
  if (!bringsRecord(sent)) {
    const fields = withItemIds(asRuled(sent, answer), newItemIds(sent.fields, record));
    const revision = sent.resourceType === 'checklist-progress' ? undefined : record?.__v;
    reportWrite({
      ...sent,
      ...listedBy(sent, () => record),
      fields: onNewRevision(fields, record),
      revision,
    });
  } else if (record) {
    reportWrite({ ...sent, resourceId: record._id, fields: record, revision: record.__v });
  }
}

/** Completes a queued change. The ids and the revision in the answer go into the changes behind it. */
export async function acceptAnswer(userId: string, operationId: number, answer: unknown): Promise<void> {
  const record = recordIn(answer);
  let itemIds = new Map<string, Id>();
  let afterCommit = () => {};
  const work = async (transaction: SqlConnection, before: Ledger) => {
    const sent = before.operations.find(({ id }) => id === operationId);
    if (!sent) return before;
    const isNew = sent.operation_type === 'create' && sent.resource_id.startsWith('local:');
    if (isNew && !record) throw new NamelessRecord();
    reportAnswer(sentOperation(sent), answer);
    const serverIds = isNew ? new Map(before.serverIds).set(sent.resource_id, record!._id) : before.serverIds;
    const ledger = { ...before, serverIds };
    itemIds = newItemIds(sent.payload, record);
    const operations = before.operations.map((operation) => {
      const isSameRecord = operation.resource_id === sent.resource_id;
      if (!isNew && !isSameRecord) return operation;
      if (operation === sent) {
        return { ...operation, status: 'completed' as const, last_error: null, updated_at: now() };
      }
      const known = isNew ? withServerId(ledger, sent.resource_id, operation) : operation;
      return isSameRecord ? onAnswer(known, sent, record, itemIds) : known;
    });
    const after = { ...ledger, operations };
    if (isNew) await renameStoredRecords(transaction, userId, sent, before.operations, ledger);
    if (record) await storeRecord(transaction, userId, sent.resource_type, record, after);
    // Stored copies lack queued changes. This one leaves the queue now, so it is added to the copies.
    const done = { ...sent, payload: withItemIds(sent.payload, itemIds) };
    const change = recordChangeOf(withServerId(ledger, sent.resource_id, done));
    afterCommit = await keepDone(transaction, userId, [
      { ...change, fields: onNewRevision(change.fields, record) },
    ]);
    return tidyIfNeeded(transaction, after, record);
  };
  await changeLedger(userId, work, () => {
    afterCommit();
    if (record) announceItemIds(record._id, itemIds);
  });
}

const tidyIfNeeded = async (
  transaction: SqlConnection,
  ledger: Ledger,
  answer: Fields | null,
): Promise<Ledger> =>
  ledger.operations.some(({ status }) => status === 'conflict')
    ? tidyLedger(transaction, ledger, { answer })
    : ledger;

function withServerId(ledger: Ledger, localId: Id, operation: OfflineOperation): OfflineOperation {
  if (operation.resource_id !== localId && !localIdsIn(operation.payload).includes(localId)) return operation;
  const changed = {
    ...operation,
    resource_id: translate(ledger, operation.resource_id),
    payload: withServerIds(ledger, operation.payload),
  };
  // Keep the dependency, under its server id: `classifyConflict` blames it for a later 404.
  const dependency = operation.depends_on_resource_id;
  return {
    ...changed,
    depends_on_resource_id: dependencyOf(changed) ?? (dependency && translate(ledger, dependency)),
  };
}

/**
 * Updates another queued change of the same record: new items get their ids, and the base revision becomes
 * the answer's. If others have changed the record too, the old revision stays, so that the server reports a
 * conflict instead of overwriting what the user hasn't seen.
 */
function onAnswer(
  waiting: OfflineOperation,
  sent: OfflineOperation,
  record: Fields | null,
  itemIds: ReadonlyMap<string, Id>,
): OfflineOperation {
  const { __v: revision } = record ?? {};
  const operation = withMadeItems(waiting, itemIds);
  if (
    revision == null ||
    operation.status === 'conflict' ||
    operation.resource_type === 'checklist-progress'
  ) {
    return operation;
  }
  // With revision 0 the server refuses it, and both are merged.
  if (isMadeWithout(operation, sent)) return onRevision(operation, 0);
  const isOlder = hasForeignChange(sent, Number(revision)) || isMadeOnOlder(operation, sent);
  return isOlder ? operation : onRevision(operation, Number(revision));
}

const onRevision = (operation: OfflineOperation, revision: number): OfflineOperation => ({
  ...operation,
  payload: { ...operation.payload, baseRevision: revision },
  base_revision: String(revision),
});

/**
 * Puts the ids of new items into a change, and into its base: without them there, a merge would take an item
 * that the change deletes for a new one of somebody else.
 */
function withMadeItems(operation: OfflineOperation, itemIds: ReadonlyMap<string, Id>): OfflineOperation {
  if (itemIds.size === 0) return operation;
  const payload = withItemIds(operation.payload, itemIds);
  const base = parseFields(operation.base_data_json);
  const named = withItemIds(base, itemIds);
  const base_data_json = named === base ? operation.base_data_json : JSON.stringify(named);
  return { ...operation, payload, base_data_json };
}

/** These actions change the record, and so its revision, only if this field was set. */
const CHANGED_STATE: Record<string, string> = { restore: 'isDeleted', unarchive: 'isArchived' };

/**
 * Whether others have changed the record too. The sent change itself raised the revision by one, or perhaps
 * not at all if the record had the same values before.
 */
function hasForeignChange(sent: OfflineOperation, revision: number): boolean {
  if (sent.base_revision === null) return false;
  const base = parseFields(sent.base_data_json);
  const { _id, id, ...fields } = sentOperation(sent).fields;
  const state = CHANGED_STATE[sent.operation_type];
  const names = state ? [state] : Object.keys(fields);
  const isNews = names.some((name) => !isSameContent(fields[name], base[name]));
  return revision > Number(sent.base_revision) + (isNews ? 1 : 0);
}

async function renameStoredRecords(
  transaction: SqlConnection,
  userId: string,
  created: OfflineOperation,
  operations: readonly OfflineOperation[],
  ledger: Ledger,
): Promise<void> {
  await removeResource(transaction, userId, created.resource_type, created.resource_id);
  for (const { resource_type, resource_id, payload } of operations) {
    if (resource_id === created.resource_id || !localIdsIn(payload).includes(created.resource_id)) continue;
    const stored = await readStoredRecord(transaction, userId, resource_type, resource_id);
    if (stored) await writeStoredRecord(transaction, userId, resource_type, withServerIds(ledger, stored));
  }
}

/** Stores the server's copy of a record, with its pending changes applied. */
async function storeRecord(
  transaction: SqlConnection,
  userId: string,
  type: OfflineOperation['resource_type'],
  record: Fields & { _id: Id },
  ledger: Ledger,
): Promise<void> {
  if (type === 'checklist-progress') return;
  const shown = waitingChanges(ledger)
    .filter(({ resourceType, resourceId }) => resourceType === type && resourceId === record._id)
    .reduce<Fields>((copy, { fields }) => applyFields(copy, fields), record);
  await writeStoredRecord(transaction, userId, type, shown);
}

/**
 * Puts a change that was sent without the queue into all copies, with the values from the server's answer. If
 * the phone is full, only those in memory have it. `seen` has the fields as the screen showed them before.
 */
export async function applyAnswer(
  userId: string,
  sent: RecordChange,
  { key, body }: { key: string; body: Fields },
  answer: unknown,
  seen?: Fields,
): Promise<void> {
  const { resourceType, resourceId, operationType } = sent;
  const record = recordIn(answer);
  reportAnswer(sent, answer);
  const isNew = operationType === 'create';
  // A checklist shows by itself which items are ticked in it.
  const isShown = isNew ? record : resourceType !== 'checklist-progress';
  // Show the whole record from the answer, so that others' changes are seen before the next edit.
  const change = isNew
    ? { ...sent, resourceId: record?._id ?? '', fields: record ?? {} }
    : { ...sent, fields: { ...sent.fields, ...record } };
  const show = () => {
    if (isShown) announceChange(userId, change, true);
  };
  let afterCommit = () => {};
  const store = () =>
    changeLedger(
      userId,
      async (transaction, ledger) => {
        const mayOvertake =
          operationType === 'update' &&
          ledger.operations.some(({ resource_id }) => resource_id === resourceId);
        const before = mayOvertake
          ? await readStoredRecord(transaction, userId, resourceType, resourceId)
          : null;
        if (operationType === 'delete') await removeResource(transaction, userId, resourceType, resourceId);
        else if (record) await storeRecord(transaction, userId, resourceType, record, ledger);
        if (isShown) afterCommit = await keepDone(transaction, userId, [change]);
        if (isNew && record) await noteCreated(transaction, userId, localIdOf(resourceType, key), record._id);
        if (!mayOvertake) return ledger;
        const base = before || seen ? { ...before, ...seen } : null;
        const edit = { resourceId, fields: body, base, isQueued: false };
        return tidyLedger(transaction, ledger, { edit, answer: record });
      },
      () => {
        afterCommit();
        show();
      },
    );
  // The next start would show the older copy, and a save there would undo this change. Often, only one try fails.
  await store()
    .catch(store)
    .catch((error) => {
      show();
      console.error("Uygulama verisi cache'e yazılamadı:", error);
    });
}

/** Puts the changes of a bulk request into all copies, in one transaction: a hundred would take half a minute. */
export async function applyBulk(userId: string, changes: readonly RecordChange[]): Promise<void> {
  if (changes.length === 0) return;
  for (const change of changes) reportWrite(change);
  let afterCommit = () => {};
  const show = () => {
    for (const change of changes) announceChange(userId, change, true);
  };
  const stored = changeLedger(
    userId,
    async (transaction, ledger) => {
      for (const { resourceType, resourceId, operationType } of changes) {
        if (operationType === 'delete') await removeResource(transaction, userId, resourceType, resourceId);
      }
      afterCommit = await keepDone(transaction, userId, changes);
      return ledger;
    },
    () => {
      afterCommit();
      show();
    },
  );
  await stored.catch((error) => {
    show();
    console.error("Uygulama verisi cache'e yazılamadı:", error);
  });
}
