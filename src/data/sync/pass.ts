import { now } from '@/platform/clock';
import { applyDecisions, refreshAppData } from '../app-data';
import { getConnectivity } from '../connection/connectivity';
import type { CacheDataType } from '../freshness';
import {
  getOperationSummary,
  isDue,
  ledgerOf,
  type OperationSummary,
  recoverInterruptedOperations,
  tidyQueue,
} from '../offline';
import { invalidateReminders } from '../resource-caches/reminders';
import { ensureFreshToken, type Session } from '../session';
import { attempt } from './attempt';
import { nextOperation } from './next-operation';
import { dataTypeOf } from './refreshed-types';
import { type SyncStatusName, setSyncStatus } from './sync-status';

const isOnline = () => getConnectivity().isOnline === true;

// With no answer to so many changes in a row, the rest waits for a better connection.
const UNANSWERED_IN_A_ROW = 3;

export type PassResult = {
  userId: string;
  /** Whether another pass should follow at once, since a change was refused or the session has ended. */
  isUnfinished: boolean;
};

/** Sends the queued changes of whoever is signed in, one after another. Null when it can't begin. */
export async function runPass(session: Session): Promise<PassResult | null> {
  if (!isOnline()) return null;
  const userId = await session.userId();
  if (!userId || !(await ensureFreshToken(session.signIn))) return null;
  setSyncStatus('syncing');
  await recoverInterruptedOperations(userId);
  if (ledgerOf(userId).operations.length > 0) await tidyQueue(userId);

  const changed = new Set<CacheDataType>();
  const isUnfinished = await sendAll(session, userId, changed);
  if (session.hasEnded) return { userId, isUnfinished: true };
  if (changed.size > 0) {
    applyDecisions(userId);
    // What a reminder is about may be gone, or back.
    invalidateReminders();
    refreshAppData({ dataType: changed.size === 1 ? [...changed][0] : 'app' }).catch(() => {});
  }
  const summary = await getOperationSummary(userId);
  setSyncStatus(statusOf(summary), null, summary);
  return { userId, isUnfinished };
}

async function sendAll(session: Session, userId: string, changed: Set<CacheDataType>): Promise<boolean> {
  const refusedTokens = new Set<number>();
  let unanswered = 0;
  while (isOnline()) {
    const { token } = await session.signIn.credentials();
    if (session.hasEnded || !token) return session.hasEnded;
    const operation = nextOperation(ledgerOf(userId), now());
    if (!operation) return false;
    const result = await attempt(session, operation, token);
    if (result === 'accepted') changed.add(dataTypeOf(operation));
    if (result === 'refused') return true;
    if (result === 'signed-out') return session.hasEnded;
    unanswered = result === 'unanswered' ? unanswered + 1 : 0;
    if (unanswered === UNANSWERED_IN_A_ROW) return false;
    // The change is due again at once if its token was refused and then refreshed. If that happens twice,
    // stop: the pass would never end.
    if (result === 'later' && isDueAgain(userId, operation.id)) {
      if (refusedTokens.has(operation.id)) return false;
      refusedTokens.add(operation.id);
    }
  }
  return false;
}

const isDueAgain = (userId: string, operationId: number): boolean =>
  ledgerOf(userId).operations.some((operation) => operation.id === operationId && isDue(operation, now()));

function statusOf({ conflict, failed, pending }: OperationSummary): SyncStatusName {
  if (conflict > 0) return 'conflict';
  if (failed > 0) return 'sync-failed';
  return pending > 0 ? 'pending' : 'current';
}
