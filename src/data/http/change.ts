import { isOffline } from '../connection/connectivity';
import { noConnection } from '../connection/exchange';
import { askFirst, isSilent } from '../connection/silence';
import { touchesContent } from '../freshness';
import {
  askForPass,
  backUp,
  classify,
  dropBackup,
  type Fields,
  hasNewTasks,
  hasWaitingChanges,
  isForTheQueue,
  ledgerOf,
  localIdOf,
  mergeSaveIntoRefused,
  nameOf,
  namesUnknownRecord,
  newKey,
  openLedger,
  QueueRefusal,
  queuedAnswer,
  retryUnanswered,
  serverIdOf,
  shownCopy,
  tickedItem,
} from '../offline';
import type { Id } from '../records';
import { type Session, SessionEnded } from '../session';
import { isSessionPath } from './authorized-exchange';
import { untilLeft } from './leaving';
import { idsNamedBy, withoutUnknownEntries } from './named-ids';
import type { RequestOptions } from './options';
import { queue, sendOrQueue } from './send-change';
import { creationOf, inTurn, partOf } from './turns';

/** One change, with all that is needed to send or queue it. */
export type Change = {
  session: Session;
  userId: string;
  path: string;
  method: string;
  body: Fields;
  /** The records whose earlier changes it waits for. */
  ids: readonly Id[];
  /** The keys under which it waits for its turn: those records, or the one checklist item that it ticks. */
  turns: readonly string[];
  /** The `Idempotency-Key`. It stays the same when the change joins the queue. */
  key: string;
  canQueue: boolean;
  /** Lets later changes of the same records begin. They wait for this one by `untilIdle` before they are sent. */
  endTurn: () => void;
  /** Its record as the screens showed it when the change was made. */
  shown: Promise<Fields | null>;
  options: RequestOptions;
};

/**
 * Makes a change. Changes of the same record, or with the same `chain`, run one after another, in the order
 * of these calls. If one fails, the next one runs all the same. Only ticks of different checklist items may
 * overtake each other.
 */
export function change(
  session: Session,
  path: string,
  options: RequestOptions,
  chain?: string,
): Promise<unknown> {
  const method = String(options.method).toUpperCase();
  const body: Fields = options.body ? JSON.parse(options.body) : {};
  const ids = touchesContent(path) ? idsNamedBy(path, method, body) : [];
  const item = tickedItem(path);
  const turns = item ? ids.map((id) => partOf(id, item)) : ids;
  const key = options.idempotencyKey ?? newKey();
  const what = classify(path, method, body);
  const canQueue = options.queueWhenOffline !== false && isForTheQueue(what);
  const shown = session.userId().then((userId) => what && shownCopy(userId, what));
  const creation = what?.operationType === 'create' ? [creationOf(localIdOf(what.resourceType, key))] : [];
  const made = { path, method, body, key, base: options.base };
  const backUpNow = () => {
    const change = shown.then((seen) => ({ ...made, shown: seen }));
    return backUp(key, session.userId(), session.signIn, change);
  };
  if (options.onlyBackUp) return backUpNow();
  const outcome = inTurn([...turns, ...creation, ...(chain ? [chain] : [])], async (endTurn) => {
    const userId = await session.userId();
    await openLedger(userId);
    const queued = queuedAnswer(userId, key);
    if (queued) return queued;
    return take({ session, userId, path, method, body, ids, turns, key, canQueue, endTurn, shown, options });
  });
  // A tick needs a connection, but outlives the app all the same.
  if (!canQueue && !item) return outcome;
  void backUpNow();
  // The next start must not make again what the caller knows of, over what was written since.
  const forget = () => dropBackup(key).then(() => outcome);
  const known = options.keepBackup ? outcome : outcome.then(forget, forget);
  return canQueue ? session.holdOpenFor(known) : known;
}

/** Sends a change whose turn has come, or adds it to the queue. */
async function take(given: Change): Promise<unknown> {
  const { session, path, options, canQueue } = given;
  const isOnlineOnly = options.queueWhenOffline === false || isSessionPath(path);
  let refusal = isOnlineOnly ? noConnection() : new QueueRefusal('OFFLINE_MUTATION_DISABLED');
  if (canQueue && (session.hasEnded || isOffline() || isBehindQueue(given) || isBehindNewTasks(given))) {
    try {
      return await queue(given);
    } catch (error) {
      // What the queue doesn't take is sent after the queued changes.
      if (session.hasEnded || !(error instanceof QueueRefusal)) throw error;
      refusal = error;
    }
  }
  if (session.hasEnded) throw new SessionEnded();
  if (isSilent()) await session.untilEnd(askFirst());
  if (isSilent() || (isOffline() && !isOnlineOnly)) throw refusal;
  const ready = await afterQueue(given);
  const rest = await mergeSaveIntoRefused(ready.userId, { ...ready, base: options.base });
  return rest ? sendOrQueue({ ...ready, body: rest }) : nameOf(ready.body);
}

/** A project shows its tasks in the order in which the server has made them: none may overtake those in the queue. */
function isBehindNewTasks({ userId, path, method, body }: Change): boolean {
  const what = classify(path, method, body);
  if (what?.resourceType !== 'task' || what.operationType !== 'create') return false;
  return hasNewTasks(ledgerOf(userId), serverIdOf(String(body.projectId)));
}

function isBehindQueue({ userId, ids, path, body }: Change): boolean {
  const ledger = ledgerOf(userId);
  return hasWaitingChanges(ledger, ids.map(serverIdOf)) || namesUnknownRecord(ledger, path, body);
}

/**
 * Sends the queued changes of the same records first, without waiting for their next try. If they don't get
 * through, throws as if offline.
 */
async function afterQueue(given: Change): Promise<Change> {
  if (!isBehindQueue(given)) return given;
  if (isOffline()) throw noConnection();
  const passed = given.session.untilEnd(retryUnanswered(given.userId).then(askForPass));
  const leaving = untilLeft(passed);
  // Later changes wait behind this one. If the user leaves the app, they must be stored at once: they overtake a
  // tick, but any other change is given up.
  if (tickedItem(given.path)) leaving.catch(given.endTurn);
  else await leaving;
  await passed;
  const isUnknown = (entry: unknown) => namesUnknownRecord(ledgerOf(given.userId), '', { id: entry });
  const rest = { ...given, body: withoutUnknownEntries(given.path, given.body, isUnknown) };
  if (isBehindQueue(rest)) throw noConnection();
  return rest;
}
