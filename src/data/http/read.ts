import { coalesceRequest } from '../concurrency/request-coordinator';
import { isOffline } from '../connection/connectivity';
import { NoAnswer, noConnection, untilAborted } from '../connection/exchange';
import { getDataMutationCount } from '../freshness';
import {
  changesAnswered,
  closeReading,
  creationsAnswered,
  hasUnansweredCreation,
  isContentRead,
  isListRead,
  layOverAnswer,
  ledgerOf,
  localAnswer,
  mapLocalIdsInPath,
  openLedger,
  openReading,
  otherWritesSettled,
  resendCreations,
  settleWithCopy,
  translate,
  waitingChanges,
} from '../offline';
import type { Session } from '../session';
import { type AuthorizedAnswer, authorizedExchange } from './authorized-exchange';
import { contentIn } from './content-in';
import type { RequestOptions } from './options';
import { outcomeOf } from './outcome';

const TRIES = 3;

export async function read(session: Session, path: string, options: RequestOptions): Promise<unknown> {
  const userId = options.skipAuth ? '' : await session.userId();
  const ledger = await openLedger(userId).catch(() => ledgerOf(userId));
  let namesLocalRecord = false;
  const knownPath = mapLocalIdsInPath(path, (id) => {
    const known = translate(ledger, id);
    namesLocalRecord ||= known.startsWith('local:');
    return known;
  });
  if (namesLocalRecord) {
    const answer = localAnswer(knownPath, ledger);
    if (answer === undefined) throw noConnection();
    return answer;
  }
  if (userId && isContentRead(knownPath)) return readContent(session, userId, knownPath, options);
  return ask(session, userId, knownPath, options).then(({ value }) => value);
}

/** The answer with its value for this caller. */
async function ask(session: Session, userId: string, path: string, options: RequestOptions) {
  try {
    const answer = await receive(session, userId, path, options);
    return { text: answer.text, value: await outcomeOf(session, path, answer, options) };
  } catch (error) {
    // A server that lacks the call may say so with a page.
    const isLacking = error instanceof NoAnswer && error.status === 404 && 'fallbackOn404' in options;
    if (!isLacking) throw error;
    return { text: '', value: options.fallbackOn404 };
  }
}

/** What this device has changed, and the server didn't know yet, is laid over its answer. */
async function readContent(
  session: Session,
  userId: string,
  path: string,
  options: RequestOptions,
): Promise<unknown> {
  for (let attempt = 1; ; attempt += 1) {
    const reading = openReading();
    try {
      const { text, value } = await ask(session, userId, path, options);
      if (isListRead(path)) {
        await session.untilEnd(creationsAnswered());
        const isDoubtful = hasUnansweredCreation(ledgerOf(userId));
        if (isDoubtful && (isOffline() || attempt === TRIES)) throw noConnection();
        if (isDoubtful || (reading.missedOther && attempt < TRIES)) {
          await session.untilEnd(isDoubtful ? resendCreations(userId) : otherWritesSettled());
          continue;
        }
      }
      if (path.startsWith('/api/me/app-data')) {
        const content = contentIn(value, userId);
        await settleWithCopy(userId, content).catch(() => {});
      }
      await session.untilEnd(changesAnswered(text));
      return layOverAnswer(path, value, [...reading.changes, ...waitingChanges(ledgerOf(userId))]);
    } finally {
      closeReading(reading);
    }
  }
}

/** Identical reads share one exchange, which no single caller can abort. */
async function receive(
  session: Session,
  userId: string,
  path: string,
  { signal, skipAuth, dedupe = true, method, headers, cache }: RequestOptions,
): Promise<AuthorizedAnswer> {
  if (!dedupe) return authorizedExchange(session, path, { method, headers, cache, signal }, skipAuth);
  const key = `${session.number}:${userId}:GET:${path}:${getDataMutationCount()}`;
  const shared = coalesceRequest(key, () =>
    authorizedExchange(session, path, { method, headers, cache }, skipAuth),
  );
  return signal ? untilAborted(signal, shared) : shared;
}
