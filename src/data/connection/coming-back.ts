/**
 * Tells when it is worth trying again what had no connection:
 *
 *   the device was offline, or the server silent     and no longer is
 *   the user was away                                and opens the app again
 *   requests failed, though the device was online    and one is answered
 */
import { currentAppState, watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';
import { createListeners } from '../listeners';
import { noteReached, subscribeConnectivity } from './connectivity';

/** What failed for a shorter time is soon tried again anyway. */
const LEAST_OUTAGE_MS = 20_000;
/** Just after the start or the return, requests may still fail. They are then tried again after so long. */
const NEXT_TRIES_MS = [5000, 15_000, 45_000];

const listeners = createListeners();
let at = now();

/** When the connection or the user last came back; at first, when the app was started. */
export const cameBackAt = (): number => at;

/**
 * Calls the listener when the connection or the user comes back. Soon after that, and after the start, it is called
 * some more times as long as `hasFailed` tells that its last try has. Returns a function that unsubscribes.
 */
export function watchComingBack(listener: () => void, hasFailed?: () => boolean): () => void {
  let stopTimers: (() => void)[] = [];
  const stopTries = () => {
    for (const stop of stopTimers) stop();
  };
  const planTries = () => {
    stopTries();
    if (!hasFailed) return;
    const waits = NEXT_TRIES_MS.map((ms) => at + ms - now()).filter((ms) => ms > 0);
    stopTimers = waits.map((ms) => after(ms, () => hasFailed() && listener()));
  };
  planTries();
  const stopListening = listeners.add(() => {
    planTries();
    listener();
  });
  return () => {
    stopListening();
    stopTries();
  };
}

/**
 * The addresses that haven't answered since they failed. Only their first failure can begin an outage: else one
 * that always fails would have everything read again each minute.
 */
const failing = new Set<string>();
let outageBegan: number | null = null;
/** Whether a request has failed since this was last told. If none has, an answer is no news. */
let hasFailedSince = false;

function tellBack(): void {
  at = now();
  hasFailedSince = false;
  listeners.emit();
}

/** Call when a request got no answer from our server itself. `address` is its method and path. */
export function noteFailure(address: string): void {
  if (!failing.has(address)) outageBegan ??= now();
  failing.add(address);
  hasFailedSince = true;
}

/** Call when our server itself has answered. */
export function noteAnswer(address: string): void {
  noteReached();
  failing.delete(address);
  const isBack = hasFailedSince && outageBegan !== null && now() - outageBegan > LEAST_OUTAGE_MS;
  outageBegan = null;
  if (isBack) tellBack();
}

let wasOffline = false;
subscribeConnectivity(({ status }) => {
  const isBack = status === 'online' && wasOffline;
  if (status !== 'unknown') wasOffline = status === 'offline';
  if (isBack) tellBack();
});

let appState = currentAppState();
watchAppState((next) => {
  const isBack = next === 'active' && appState !== 'active';
  appState = next;
  if (isBack) tellBack();
});
