/**
 * In a lift, on a train or in a hotel's network, the phone may believe that it is connected though no request
 * gets an answer. A server that is silent for some seconds counts as no connection:
 *
 *   requests wait, and nothing comes   the server is asked a small question
 *   no answer to it                    the server is silent. It is asked again and again
 *   anything comes from it             the server is back, however late that is
 */
import { currentAppState, watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';
import { createListeners } from '../listeners';
import { askServer, forgetTimes, noteInterruption, patience } from './question';

/** How long nothing may come until the server is asked. */
const SILENCE_MS = 2500;
/** Between two questions to a silent server. */
const PAUSE_MS = 10_000;
/** A line that has stood still for so short a time often goes on by itself. */
const STANDSTILL_MS = 10_000;
/** A body that may take longer to send is a large one. */
const LONG_SENDING_MS = 25_000;

const listeners = createListeners<(isSilent: boolean) => void>();
let silent = false;
let silentSince = 0;

export const isSilent = (): boolean => silent;
/** Notifies when the server has fallen silent, or is back. Returns a function that unsubscribes. */
export const subscribeSilence = listeners.add;

function setSilent(value: boolean): void {
  if (silent === value) return;
  silent = value;
  silentSince = now();
  noteInterruption();
  listeners.emit(value);
}

const waiting = new Set<object>();
/** Those with a large body. Nobody knows when it has been sent, and on a slow line it holds up all the rest. */
const sending = new Set<object>();
let isInFront = currentAppState() === 'active';
let isWatching = false;
let stopTimer = () => {};

/** Begins anew to wait for a sign of the server, if any request does. */
function watch(): void {
  if (silent) return;
  stopTimer();
  isWatching = isInFront && waiting.size > 0 && sending.size === 0;
  if (isWatching) stopTimer = after(SILENCE_MS, () => (waiting.size > 0 ? askLast() : watch()));
}

function askLast(): void {
  askServer(noteSign);
  stopTimer = after(patience(), () => {
    keepAsking();
    setSilent(true);
  });
}

function keepAsking(): void {
  stopTimer = after(PAUSE_MS, () => {
    askServer(noteSign);
    keepAsking();
  });
}

/** Call when a request is sent, with the time that its body takes. Returns a function to call at its end. */
export function expectSign(sendingMs: number): () => void {
  const request = {};
  const isLarge = sendingMs > LONG_SENDING_MS;
  waiting.add(request);
  if (isLarge) sending.add(request);
  if (isLarge || !isWatching) watch();
  return () => {
    waiting.delete(request);
    if (sending.delete(request)) watch();
  };
}

/** Call when anything has come from the server, such as a piece of an answer. */
export function noteSign(): void {
  setSilent(false);
  watch();
}

/**
 * For changes that can't wait in the queue: asks a silent server, and gives it the time to answer. At the
 * beginning of a silence it gets some more. If the user leaves the app, this ends at once: later changes wait for
 * their turn behind this one, and must be stored.
 */
export async function askFirst(): Promise<void> {
  if (!silent) return;
  askServer(noteSign);
  if (currentAppState() === 'background') return;
  const limit = Math.max(patience(), silentSince + STANDSTILL_MS - now());
  await new Promise<void>((resolve) => {
    const end = () => {
      for (const stop of stops) stop();
      resolve();
    };
    const stops = [listeners.add(end), watchAppState(end), after(limit, end)];
  });
}

/** Call after a change of network: the server may be in reach again. */
export function startAfresh(): void {
  forgetTimes();
  noteSign();
}

watchAppState((state) => {
  isInFront = state === 'active';
  if (isInFront) return noteSign();
  noteInterruption();
  // Goes on asking: a hidden window of a browser still sends changes and looks for reminders.
  if (silent) return;
  stopTimer();
  isWatching = false;
});
