import { currentAppState, watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';
import { watchComingBack } from '../connection/coming-back';
import { getConnectivity, subscribeConnectivity } from '../connection/connectivity';
import { connectSyncPasses, getNextRetryAt, retryFailedOperations, retryUnanswered } from '../offline';
import { currentSession, subscribeSignIns } from '../session';
import { runPass } from './pass';
import { retryDecision } from './retry';
import { setSyncStatus } from './sync-status';

let running: Promise<void> | null = null;
let isWanted = false;
let stopRetryTimer = () => {};
let failedPasses = 0;

/** Runs a pass. If one is running already, another follows it, and all calls resolve after that one. */
export function runSyncEngine(): Promise<void> {
  isWanted = true;
  running ??= runWhileWanted();
  return running;
}

async function runWhileWanted(): Promise<void> {
  try {
    while (isWanted) {
      isWanted = false;
      await runOnce();
    }
  } finally {
    running = null;
  }
}

async function runOnce(): Promise<void> {
  try {
    const result = await runPass(currentSession());
    if (result) {
      isWanted ||= result.isUnfinished;
      schedulePendingRetry(await getNextRetryAt(result.userId));
    }
    failedPasses = 0;
  } catch (error) {
    // The database may only have been busy. Without a retry, nothing would send the pending changes soon.
    const decision = retryDecision(error, failedPasses++);
    schedulePendingRetry(decision.retry ? decision.nextRetryAt : null);
    throw error;
  }
}

function schedulePendingRetry(time: number | null): void {
  stopRetryTimer();
  const canRun = currentAppState() === 'active' && getConnectivity().isOnline === true;
  if (canRun && time !== null) stopRetryTimer = after(Math.max(250, time - now()), runInBackground);
}

const showFailure = (error: unknown) => setSyncStatus('sync-failed', error);

function runInBackground(): void {
  runSyncEngine().catch(showFailure);
}

/** Runs a pass that also sends what got no answer before, without waiting for its next try. */
async function resume(): Promise<void> {
  const userId = await currentSession().userId();
  // If this write fails, the changes still go out when their next try is due.
  if (userId) await retryUnanswered(userId).catch(() => undefined);
  await runSyncEngine();
}

/** Sends failed changes now, and those that wait for their next try. */
export async function retryFailedSync(): Promise<void> {
  const userId = await currentSession().userId();
  if (!userId) return;
  await retryFailedOperations(userId);
  await runSyncEngine();
}

/**
 * Sends the pending changes now, whenever the connection or the user comes back, and after every sign-in.
 * Returns a function that stops this.
 */
export function startSyncEngine(): () => void {
  const begin = () => void resume().catch(showFailure);
  // After the start of the app, it takes a moment until it is known whether there is a connection.
  let isKnown = false;
  const stops = [
    subscribeConnectivity(({ status }) => {
      if (!isKnown && status !== 'unknown') begin();
      isKnown ||= status !== 'unknown';
    }),
    watchComingBack(begin),
    subscribeSignIns(begin),
    watchAppState((state) => {
      if (state !== 'active') stopRetryTimer();
    }),
  ];
  return () => {
    for (const stop of stops) stop();
    stopRetryTimer();
  };
}

connectSyncPasses({ ask: runSyncEngine, settled: async () => void (await running?.catch(() => {})) });
