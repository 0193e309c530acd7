import { coalesceRequest } from '../concurrency/request-coordinator';
import { cameBackAt } from '../connection/coming-back';
import { isOffline } from '../connection/connectivity';
import { NoAnswer, noConnection, untilAborted } from '../connection/exchange';
import { getChangeCount } from '../freshness';
import {
  applyToAnswer,
  changesAnswered,
  creationsAnswered,
  endRead,
  hasUnansweredCreation,
  isContentRead,
  isGivenUp,
  isListRead,
  isLocalId,
  ledgerOf,
  localAnswer,
  mapLocalIdsInPath,
  openLedger,
  otherWritesSettled,
  resendCreations,
  startRead,
  tidyWithCopy,
  translate,
  waitingChanges,
  withoutOutdated,
} from '../offline';
import type { Id } from '../records';
import type { Session } from '../session';
import { ApiError } from './api-error';
import { type AuthorizedAnswer, authorizedExchange } from './authorized-exchange';
import { contentIn } from './content-in';
import { nameAnswer } from './named-answers';
import type { RequestOptions } from './options';
import { expectAvailable, outcomeOf } from './outcome';

const TRIES = 3;

export async function read(session: Session, path: string, options: RequestOptions): Promise<unknown> {
  const userId = options.skipAuth ? '' : await session.userId();
  const ledger = await openLedger(userId).catch(() => ledgerOf(userId));
  const localIds: Id[] = [];
  const knownPath = mapLocalIdsInPath(path, (id) => {
    const known = translate(ledger, id);
    if (isLocalId(known)) localIds.push(known);
    return known;
  });
  if (localIds.length > 0) {
    const answer = localAnswer(knownPath, ledger);
    if (answer !== undefined) return answer;
    const isGone = userId !== '' && localIds.some((id) => isGivenUp(ledger, id));
    throw isGone ? new ApiError('HTTP 404', 404) : noConnection();
  }
  if (userId && isContentRead(knownPath)) return readContent(session, userId, knownPath, options);
  return ask(session, userId, knownPath, options).then(({ value }) => value);
}

/** Sends the read. Returns the answer together with its parsed value. */
async function ask(session: Session, userId: string, path: string, options: RequestOptions) {
  try {
    const answer = await receive(session, userId, path, options);
    if (answer.status === 304 && options.known) return { ...answer, value: null };
    expectAvailable(answer);
    return { ...answer, value: await outcomeOf(session, path, answer, options) };
  } catch (error) {
    // A server that doesn't have this call may answer with an HTML page.
    const isLacking = error instanceof NoAnswer && error.pageStatus === 404 && 'fallbackOn404' in options;
    if (!isLacking) throw error;
    return { status: 404, text: '', name: null, value: options.fallbackOn404 };
  }
}

/** Reads content. Changes made on this device that the server didn't know yet are applied to the answer. */
async function readContent(
  session: Session,
  userId: string,
  path: string,
  options: RequestOptions,
): Promise<unknown> {
  for (let attempt = 1; ; attempt += 1) {
    const reading = startRead();
    try {
      const { status, text, name, value } = await ask(session, userId, path, options);
      if (isListRead(path)) {
        await session.untilEnd(creationsAnswered());
        const isDoubtful = hasUnansweredCreation(ledgerOf(userId));
        if (isDoubtful && (isOffline() || attempt === TRIES)) throw noConnection();
        if (isDoubtful || (reading.isIncomplete && attempt < TRIES)) {
          await session.untilEnd(isDoubtful ? resendCreations(userId) : otherWritesSettled());
          continue;
        }
      }
      if (path.startsWith('/api/me/app-data') && status !== 304) {
        const content = contentIn(value, userId);
        nameAnswer(content, name);
        await tidyWithCopy(userId, content).catch(() => {});
      }
      await session.untilEnd(changesAnswered(text));
      const missing = withoutOutdated(reading.changes, value);
      return applyToAnswer(path, value, [...missing, ...waitingChanges(ledgerOf(userId))]);
    } finally {
      endRead(reading);
    }
  }
}

/**
 * Identical reads share one exchange, which no single caller can abort. Whoever comes back to the app gets a new one:
 * the other may have been answered long ago.
 */
async function receive(
  session: Session,
  userId: string,
  path: string,
  { signal, skipAuth, dedupe = true, known, method, headers }: RequestOptions,
): Promise<AuthorizedAnswer> {
  const sending = { method, headers: known ? { 'If-None-Match': known, ...headers } : headers };
  if (!dedupe) return authorizedExchange(session, path, { ...sending, signal }, skipAuth);
  const key = `${session.number}:${userId}:GET:${path}:${getChangeCount()}:${cameBackAt()}:${known}`;
  const shared = coalesceRequest(key, () => authorizedExchange(session, path, sending, skipAuth));
  return signal ? untilAborted(signal, shared) : shared;
}
