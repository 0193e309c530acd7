import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { idOf } from '../database';
import { markForApproval } from './approval';
import type { RecordChange } from './copies/apply-change';
import { applyFields, withKnownItemIds } from './copies/checklist-items';
import { announceChange } from './copies/local-changes';
import { localRecordOf } from './copies/local-records';
import { shownCopy } from './copies/shown-copies';
import { readStoredRecord, writeStoredRecord } from './copies/stored-records';
import { writeTick } from './copies/stored-ticks';
import { isInCopies, recordChangeOf } from './copies/up-to-date';
import { takeCutOff } from './cut-off';
import { insistently } from './insistently';
import { classify, isForTheQueue } from './ledger/classify';
import { changeLedger, connectCutOff, type Ledger, ledgerOf } from './ledger/ledger';
import { isLocalId, localIdOf, newKey } from './ledger/local-ids';
import type { Fields, OfflineOperation } from './ledger/operation';
import { mapLocalIdsInPath } from './ledger/references';
import { QueueRefusal } from './ledger/refusal';
import { createdId, parseFields, wasQueued } from './ledger/rows';
import { isGivenUp, translate, unknownIdsIn, withServerIds } from './ledger/translator';
import { dependencyOf, enqueueOperation } from './merge';
import { askForPass } from './passes';
import { refuseReplacedPeople, refuseWhatNeedsTheServer } from './permitted';
import { mergeUnlessShortened, nameOf } from './refused-edits';
import { heldOtherWords } from './repeated';
import { type NewEdit, tidyQueue } from './tidy';

export type QueuedChange = {
  path: string;
  method: string;
  body: Fields;
  /** The `Idempotency-Key`: the same as before if the change was sent already. By default, a new one. */
  key?: string;
  wasSent?: boolean;
  /** Made with a connection, in a run that ended before the answer. So the server may still decide about all of it. */
  isCutOff?: boolean;
  /** The fields as the user's editor showed them before the change, if the stored copy may differ. */
  base?: Fields;
  /** The record as the screens showed it when the change was made; by default, as they do now. */
  shown?: Fields | null;
};

export type KeyedChange = QueuedChange & { key: string };

/**
 * Adds a change to the queue and applies it to the copies on this device. In place of the server's answer, it
 * returns the fields that the change sets, with the record's id: only a creation returns the whole record.
 */
export async function queueOfflineMutation(userId: string, given: QueuedChange): Promise<Fields> {
  if (!userId) throw new QueueRefusal('Offline işlem için oturum gerekli.');
  const change = { ...given, key: given.key ?? newKey() };
  let applied: RecordChange | undefined;
  let toTidy: OfflineOperation | undefined;
  const add = async (transaction: SqlConnection, before: Ledger) => {
    const { ledger, body } = await mergeUnlessShortened(transaction, userId, before, change);
    if (!body) return ledger;
    const added = await operationFor(transaction, userId, ledger, { ...change, body });
    const after = { ...ledger, operations: enqueueOperation(ledger.operations, added) };
    if (isInCopies(after, added)) {
      await showInStoredRecord(transaction, added);
      applied = recordChangeOf(added);
    }
    const needsOrder =
      ledger.operations.some(({ status }) => status === 'conflict') || namesLostRecord(ledger, added);
    if (needsOrder) toTidy = added;
    return after;
  };
  const announce = () => {
    if (applied) announceChange(userId, applied);
  };
  await insistently(() => changeLedger(userId, add, announce));
  // The change is stored by now. If this error were thrown, the user would make it a second time.
  const edit = toTidy && editOf(toTidy);
  if (toTidy) await insistently(() => tidyQueue(userId, edit)).catch(logFailure);
  return applied?.fields ?? nameOf(change.body);
}

/** What the queue has answered to the change with this key, perhaps to an earlier run; null if it isn't there. */
export function queuedAnswer(userId: string, key: string): Fields | null {
  const queued = ledgerOf(userId).operations.find(({ client_operation_id }) => client_operation_id === key);
  return queued ? recordChangeOf(queued).fields : null;
}

/** Queues what the end of an earlier run has cut off, unless only its last step was missing. */
function queueCutOff(userId: string): Promise<void> {
  const take = async (change: KeyedChange) => {
    if ((await wasQueued(userId, change.key)) || (await wasCreated(userId, change))) return;
    await queueOfflineMutation(userId, { ...change, wasSent: true, isCutOff: true }).catch((error) => {
      // The server would refuse it too, or a later change has replaced it.
      if (!(error instanceof QueueRefusal)) throw error;
    });
  };
  return takeCutOff(userId, take, () => void askForPass().catch(() => {}));
}
connectCutOff(queueCutOff);

/** Whether the record is there already. What was kept for it may still name it by its local id. */
async function wasCreated(userId: string, { path, method, body, key }: KeyedChange): Promise<boolean> {
  const what = classify(path, method, body);
  const localId = what?.operationType === 'create' ? localIdOf(what.resourceType, key) : '';
  const serverId = localId && (await createdId(userId, localId));
  if (!serverId) return false;
  await changeLedger(userId, async (_, ledger) => ({
    ...ledger,
    serverIds: new Map(ledger.serverIds).set(localId, serverId),
  }));
  return true;
}

const logFailure = (error: unknown) => console.error('The queue could not be put in order:', error);

function editOf({
  operation_type,
  resource_id,
  payload,
  base_data_json,
}: OfflineOperation): NewEdit | undefined {
  if (operation_type !== 'update') return undefined;
  const base = base_data_json === null ? null : parseFields(base_data_json);
  return { resourceId: resource_id, fields: payload, base, isQueued: true };
}

const namesLostRecord = (ledger: Ledger, { payload, resource_id }: OfflineOperation) =>
  unknownIdsIn(ledger, payload).some((id) => id !== resource_id && isGivenUp(ledger, id));

/**
 * The copy that a change was made on. After an online change, the stored copy may be newer than the one on
 * the screen: the user hasn't seen what others wrote in between.
 */
const madeOn = (stored: Fields | null, shown: Fields | null): Fields | null =>
  stored && shown && Number(shown.__v) < Number(stored.__v) ? shown : (stored ?? shown);

/** The revision that a save names. Its text may have been written on a newer one than its title, which `base` knows. */
function writtenOn(body: Fields, base?: Fields): unknown {
  const named = body.baseRevision ?? body.revision;
  return named == null || base?.__v == null ? named : Math.min(Number(named), Number(base.__v));
}

async function operationFor(
  transaction: SqlConnection,
  userId: string,
  ledger: Ledger,
  { key = newKey(), wasSent = false, base, ...given }: QueuedChange,
): Promise<OfflineOperation> {
  const body = withKnownItemIds(withServerIds(ledger, given.body));
  const path = mapLocalIdsInPath(given.path, (id) => translate(ledger, id));
  const change = classify(path, given.method, body);
  if (!isForTheQueue(change)) throw new QueueRefusal('OFFLINE_MUTATION_DISABLED');
  const { resourceType, operationType } = change;
  const isNew = operationType === 'create' && resourceType !== 'checklist-progress';
  const resourceId = isNew ? localIdOf(resourceType, key) : change.resourceId;
  if (!isNew && isGivenUp(ledger, resourceId)) throw new QueueRefusal('OFFLINE_MUTATION_DISABLED');

  const shown = given.shown ?? shownCopy(userId, change);
  const stored = isNew
    ? null
    : (madeOn(await readStoredRecord(transaction, userId, resourceType, resourceId), shown) ??
      localRecordOf(ledger, resourceId));
  if (given.isCutOff) refuseReplacedPeople(ledger.operations, resourceId, body, key);
  else refuseWhatNeedsTheServer(change, body, stored, shown, wasSent);

  const held = Object.fromEntries(Object.entries(base ?? {}).filter(([name]) => name in body));
  // Whether the stored copy has a newer text than the editor had. The revision of the editor's text is
  // unknown then: with 0, any change by others leads to a conflict.
  const isOutdated = stored !== null && heldOtherWords(held, stored);
  const before =
    stored || base
      ? withKnownItemIds({ ...applyFields(stored, held), ...(isOutdated ? { __v: 0 } : {}) })
      : null;
  const mark = await markForApproval(transaction, userId, ledger, change, body, stored);
  // Without a stored copy, the edited revision is unknown too: 0, as above.
  const isBlind = operationType === 'update' && !stored && !isLocalId(resourceId);
  const revision = writtenOn(body, base) ?? before?.__v ?? base?.__v ?? (isBlind ? 0 : undefined);
  const at = now();
  const operation: OfflineOperation = {
    id: 0,
    user_id: userId,
    workspace_id: idOf(body.workspaceId) || idOf(stored?.workspaceId),
    resource_type: resourceType,
    resource_id: resourceId,
    operation_type: operationType,
    request_path: path,
    request_method: given.method,
    payload: {
      ...body,
      ...mark,
      ...(revision == null ? {} : { baseRevision: revision }),
      clientOperationId: key,
    },
    base_revision: revision == null ? null : String(revision),
    client_operation_id: key,
    depends_on_resource_id: null,
    status: 'pending',
    attempt_count: wasSent ? 1 : 0,
    next_retry_at: 0,
    last_error: null,
    created_at: at,
    updated_at: at,
    base_data_json: before && JSON.stringify(before),
  };
  return { ...operation, depends_on_resource_id: dependencyOf(operation) };
}

/** Stores the whole record with the change applied: the next change on this device is based on it. */
async function showInStoredRecord(transaction: SqlConnection, operation: OfflineOperation): Promise<void> {
  const { user_id, resource_type, resource_id, base_data_json } = operation;
  const { fields } = recordChangeOf(operation);
  if (resource_type === 'checklist-progress') {
    await writeStoredRecord(transaction, user_id, resource_type, { ...fields, _id: resource_id });
    await writeTick(transaction, operation);
  } else {
    await writeStoredRecord(
      transaction,
      user_id,
      resource_type,
      applyFields(parseFields(base_data_json), fields),
    );
  }
}
