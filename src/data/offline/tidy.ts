import type { SqlConnection } from '@/platform/storage/database';
import { TEXTS } from '../content-fields';
import { idOf } from '../database';
import type { Id } from '../records';
import { recordOf } from './copies/apply-change';
import { withFirstBase } from './first-base';
import { insertConflict, lastSettledAt, settleConflict } from './ledger/conflict-rows';
import { changeLedger, type Ledger, ledgerOf } from './ledger/ledger';
import type { Fields, OfflineOperation } from './ledger/operation';
import { isGivenUp, isHeldBack, translate } from './ledger/translator';
import { dependencyOf, isOfAnotherWindow, STATE_CHANGES } from './merge';
import { METADATA_KEYS } from './metadata-keys';
import { isTooLong } from './refused-edits';
import { type Edit, isSameValue, replaces } from './repeated';

/** An edit that has just joined the queue, or that was sent without the queue and accepted. */
export type NewEdit = Edit & { resourceId: Id; isQueued: boolean };

/** Why the queue is tidied: a new edit, the id of a refused change, or a record as the server has it. */
type News = { edit?: NewEdit; refused?: OfflineOperation['id']; answer?: Fields | null };

/**
 * Puts the queue in order after a refusal or a decision. An undecided edit loses the fields that a later one
 * has set, and those that are the same on the server by now. A change that refers to a record that will never
 * reach the server (`isGivenUp`) is dropped or refused, or loses the reference.
 */
export async function tidyLedger(
  transaction: SqlConnection,
  ledger: Ledger,
  news: News = {},
): Promise<Ledger> {
  const operations: OfflineOperation[] = [];
  const undecided: OfflineOperation[] = [];
  for (const given of ledger.operations) {
    const operation = undecided.reduce(withFirstBase, given);
    if (isUndecidedEdit(operation, ledger)) undecided.push(operation);
    const freed = withoutLostRecords(operation, ledger);
    const tidied = isUndecidedEdit(freed, ledger)
      ? await withoutOvertakenFields(transaction, freed, ledger, news)
      : withoutNeedlessMove(freed, ledger, news);
    operations.push(tidied);
    if (tidied.status === operation.status) continue;
    if (tidied.status === 'conflict') {
      await insertConflict(transaction, tidied, { type: 'dependency_conflict' });
    } else if (operation.status === 'conflict') {
      await settleConflict(transaction, operation, 'server');
    }
  }
  return { ...ledger, operations };
}

export const tidyQueue = (userId: string, edit?: NewEdit): Promise<void> =>
  changeLedger(userId, (transaction, ledger) => tidyLedger(transaction, ledger, { edit }));

/** Removes from refused changes what the server has by now. `copy` must not contain local changes yet. */
export async function tidyWithCopy(userId: string, copy: object): Promise<void> {
  for (const { status, resource_type, resource_id, payload } of ledgerOf(userId).operations) {
    const answer = status === 'conflict' ? recordOf(copy, resource_type, resource_id) : null;
    const agrees = (name: string) =>
      !METADATA_KEYS.includes(name) && isSameValue(name, answer ?? {}, payload);
    if (!answer || !Object.keys(payload).some((name) => name in answer && agrees(name))) continue;
    await changeLedger(userId, (transaction, ledger) => tidyLedger(transaction, ledger, { answer }));
  }
}

function withoutLostRecords(operation: OfflineOperation, ledger: Ledger): OfflineOperation {
  if (operation.status === 'completed') return operation;
  const isLost = (name: string) => /Id$/.test(name) && isGivenUp(ledger, idOf(operation.payload[name]));
  if (operation.operation_type !== 'create') {
    return isGivenUp(ledger, operation.resource_id)
      ? { ...operation, status: 'completed' }
      : keepFields(operation, (name) => !isLost(name));
  }
  if (operation.status === 'conflict' || !Object.keys(operation.payload).some(isLost)) return operation;
  const last_error = 'Bu işlemin bağlı olduğu kaynak artık kullanılamıyor.';
  return { ...operation, status: 'conflict', last_error };
}

/** Whether an edit waits for the user's decision, about itself or about the creation of a record it names. */
const isUndecidedEdit = (operation: OfflineOperation, ledger: Ledger): boolean =>
  operation.operation_type === 'update' &&
  operation.status !== 'completed' &&
  (operation.status === 'conflict' || isHeldBack(ledger, operation));

// An edit made after the refusal never replaces these: long texts and lists stay until the user has chosen.
const STAYS = [...TEXTS, 'items'];

/**
 * Whether a save comes from an open list that still showed the refused items, or from a note whose refused text has
 * been shortened, with all else that was refused with it: it has them too, or newer ones.
 */
function takesOver({ fields, base }: Edit, refused: Fields, name: string): boolean {
  const isOn = (shown: string) => shown in fields && base !== null && isSameValue(shown, base, refused);
  return isTooLong(refused) ? name in fields && isOn('richContent') : name === 'items' && isOn(name);
}

async function withoutOvertakenFields(
  transaction: SqlConnection,
  operation: OfflineOperation,
  ledger: Ledger,
  { edit: newEdit, refused, answer }: News,
): Promise<OfflineOperation> {
  const record = translate(ledger, operation.resource_id);
  const isRefused = operation.status === 'conflict';
  const shownSince = operation.id === refused ? await lastSettledAt(transaction, operation) : 0;
  // Later edits replace the fields of `operation` if they were queued while the screens showed it. Those made
  // after its refusal were compared with it when they were made, as `newEdit`.
  const isCompared = !isRefused || operation.id === refused;
  const later = ledger.operations
    .filter(({ id, operation_type }) => isCompared && id > operation.id && operation_type === 'update')
    .filter(({ resource_id }) => translate(ledger, resource_id) === record)
    .filter((each) => !isOfAnotherWindow(each, operation))
    .filter(({ status, created_at }) => !isRefused || (status !== 'conflict' && created_at > shownSince));
  const isOnThis = newEdit?.resourceId === record && newEdit.fields.window === operation.payload.window;
  const edit = isOnThis && (isRefused || !newEdit.isQueued) ? newEdit : null;
  const server = isRefused && answer && idOf(answer) === record ? answer : {};
  const isOvertaken = (name: string) =>
    (name in server && isSameValue(name, server, operation.payload)) ||
    later.some(({ payload }) => name in payload) ||
    (name === 'status' && isTakenBack(operation, ledger)) ||
    (edit !== null &&
      (takesOver(edit, operation.payload, name) ||
        (!STAYS.includes(name) && replaces(edit, operation.payload, name))));
  return keepFields(operation, (name) => !isOvertaken(name));
}

const TAKES_BACK = ['restore', 'unarchive'];

/** Whether the record's next move takes it out of the archive or the trash. */
function isTakenBack(operation: OfflineOperation, ledger: Ledger): boolean {
  const next = ledger.operations.find(
    (later) =>
      later.id > operation.id &&
      STATE_CHANGES.includes(later.operation_type) &&
      translate(ledger, later.resource_id) === translate(ledger, operation.resource_id),
  );
  return !!next && TAKES_BACK.includes(next.operation_type) && !isOfAnotherWindow(next, operation);
}

/**
 * Gives up a refused move into the archive or the trash that the person has taken back since, and one out of them if the
 * record is active. Sent again, the first would come after the second, and the record would be put away after all.
 */
function withoutNeedlessMove(
  operation: OfflineOperation,
  ledger: Ledger,
  { answer }: News,
): OfflineOperation {
  if (operation.status !== 'conflict' || !STATE_CHANGES.includes(operation.operation_type)) return operation;
  const isActive =
    answer?.isArchived === false &&
    answer.isDeleted === false &&
    idOf(answer) === translate(ledger, operation.resource_id);
  const isOver = TAKES_BACK.includes(operation.operation_type) ? isActive : isTakenBack(operation, ledger);
  return isOver ? { ...operation, status: 'completed' } : operation;
}

/** Keeps only those fields of a change for which `isKept` is true. Without any, the change is completed. */
function keepFields(operation: OfflineOperation, isKept: (name: string) => boolean): OfflineOperation {
  const names = Object.keys(operation.payload).filter((name) => !METADATA_KEYS.includes(name));
  const kept = names.filter(isKept);
  if (kept.length === names.length) return operation;
  if (kept.length === 0) return { ...operation, status: 'completed' };
  const payload: Fields = {};
  for (const name of [...METADATA_KEYS, ...kept]) {
    if (name in operation.payload) payload[name] = operation.payload[name];
  }
  const changed = { ...operation, payload };
  return { ...changed, depends_on_resource_id: dependencyOf(changed) };
}
