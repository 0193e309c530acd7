import { isOffline } from '../connection/connectivity';
import { isPage, NoAnswer, noConnection } from '../connection/exchange';
import { getDatabase } from '../database';
import { touchesContent } from '../freshness';
import {
  applyAnswer,
  applyBulk,
  askForPass,
  classify,
  type Fields,
  ledgerOf,
  mapLocalIdsInPath,
  newKey,
  QueueRefusal,
  queueOfflineMutation,
  sentChange,
  translate,
  whileSending,
  withKnownItemIds,
  withoutItemKeys,
  withServerIds,
} from '../offline';
import { SessionEnded } from '../session';
import { type AuthorizedAnswer, authorizedExchange } from './authorized-exchange';
import { bulkChanges } from './bulk-changes';
import type { Change } from './change';
import { noteMutation } from './last-mutation';
import { untilLeft } from './leaving';
import { expectAvailable, outcomeOf } from './outcome';
import { trackInFlight, untilIdle } from './turns';

/** Adds the change to the queue. In place of the server's answer, returns the fields that the change sets. */
export async function queue(given: Change, wasSent = false): Promise<Fields> {
  const { userId, path, method, body, key, options } = given;
  const shown = await given.shown;
  const record = await queueOfflineMutation(userId, {
    path,
    method,
    body,
    key,
    wasSent,
    base: options.base,
    shown,
  });
  noteMutation(path);
  if (!isOffline()) askForPass().catch(() => {});
  return record;
}

/** Sends the change. If there is no answer, it is queued under the same key, unless the queue refuses it. */
export async function sendOrQueue(given: Change): Promise<unknown> {
  const ledger = ledgerOf(given.userId);
  const path = mapLocalIdsInPath(given.path, (id) => translate(ledger, id));
  const body = withKnownItemIds(withServerIds(ledger, given.body));
  const what = classify(path, given.method, body);
  const sent = what && sentChange(what, path, body);

  // A change of the previous session may still be in flight.
  const earlier = Promise.all(given.turns.map(untilIdle));

  const attempt = async () => {
    const change = { ...given, path, body };
    // If the user leaves the app, this request goes on, and the change joins the queue meanwhile.
    const answer = trackInFlight([given.key], () =>
      given.session.untilEnd(earlier).then(() => sendNow(change)),
    );
    if (!given.canQueue) untilLeft(answer).catch(given.endTurn);
    const takeIn = async (answered: Promise<AuthorizedAnswer>) => {
      const value = await readAnswer(change, await answered);
      if (sent) await applyAnswer(given.userId, sent, change, value, given.options.base);
      await applyBulk(given.userId, bulkChanges(path, body, value));
      return value;
    };
    try {
      return await takeIn(given.canQueue ? untilLeft(answer) : answer);
    } catch (error) {
      const hadNoAnswer = error instanceof NoAnswer || error instanceof SessionEnded;
      const isKept = hadNoAnswer || given.options.keepAfter?.(error as Error);
      if (!given.canQueue || !isKept) throw error;
      return queue(given, true).catch((refusal) => {
        if (!(refusal instanceof QueueRefusal)) throw refusal;
        // The queue doesn't take the change, so the request decides: it has failed, or is still in flight. Later
        // changes must be stored meanwhile.
        given.endTurn();
        return takeIn(answer);
      });
    }
  };
  // Messages, uploads and settings don't change content, so reads in flight needn't know of them.
  const send = () => (touchesContent(path) ? whileSending(sent, attempt) : attempt());
  return trackInFlight(given.turns, send);
}

/**
 * The windows of a browser share a sign-in, and only one of them has the database. The others send this name,
 * so that the server takes what another window changed meanwhile for somebody else's change.
 */
const windowName = newKey();

async function sendNow(given: Change): Promise<AuthorizedAnswer> {
  const { session, path, method, body, turns, key, options } = given;
  const { signal, headers, skipAuth } = options;
  const hasDatabase = (await getDatabase().catch(() => null)) !== null;
  const named = hasDatabase ? body : { window: windowName, ...body };
  const text = options.body === undefined ? undefined : JSON.stringify(withoutItemKeys(named));
  const sending = { method, body: text, signal, headers: { 'Idempotency-Key': key, ...headers } };
  return authorizedExchange(session, path, sending, skipAuth, [...turns, key]);
}

function readAnswer(
  { session, path, canQueue, options }: Change,
  answer: AuthorizedAnswer,
): Promise<unknown> {
  noteMutation(path);
  if (canQueue && isPage(answer)) throw noConnection();
  if (canQueue) expectAvailable(answer);
  // A 401 doesn't refuse the change itself: the sign-in is over, or couldn't be renewed just now.
  if (canQueue && answer.status === 401) throw session.hasEnded ? new SessionEnded() : noConnection();
  return outcomeOf(session, path, answer, options);
}
