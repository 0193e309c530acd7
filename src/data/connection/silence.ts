/**
 * In a lift, on a train or in a hotel's network, the phone may believe that it is connected though no request
 * gets an answer. A server that is silent for some seconds counts as no connection:
 *
 *   requests wait, and nothing comes   the server is asked a small question
 *   no answer to it                    the server is silent. It is asked again and again
 *   anything comes from it             the server is back, however late that is
 */
import { currentAppState, watchAppState } from '@/platform/app-state';
import { after, now, wait } from '@/platform/clock';
import { transport } from '@/platform/transport';
import { createListeners } from '../listeners';
import { serverUrl } from './server-address';

/** Needs no sign-in. Only the head of the answer is asked for, and any answer will do, a refusal too. */
const QUESTION = '/api/legal/documents';
const QUESTION_LIMIT_MS = 30_000;
/** How long nothing may come until the server is asked. */
const SILENCE_MS = 2500;
/** Between two questions to a silent server. */
const PAUSE_MS = 10_000;
/** How long an answer that came after a silence counts, unless later ones take as long. */
const TRIAL_MS = 120_000;
/** A body that takes longer to send is a large one. */
const LONG_SENDING_MS = 1000;

const listeners = createListeners<(isSilent: boolean) => void>();
let silent = false;

export const isSilent = (): boolean => silent;
/** Notifies when the server has fallen silent, or is back. Returns a function that unsubscribes. */
export const subscribeSilence = listeners.add;

function setSilent(value: boolean): void {
  if (silent === value) return;
  silent = value;
  interruptions += 1;
  listeners.emit(value);
}

/** Counts what makes an answer late though the server may be quick, such as a silence. */
let interruptions = 0;
/**
 * The longest times that the server took to answer the question. On the same network, `usual` never shrinks: a
 * slow server would be given up again and again. After a silence it is unclear whether the server is slow or was
 * out of reach. So that time counts until everything has been read again, which shows it.
 */
let longest = { usual: 0, afterSilence: 0 };
let stopTrial = () => {};

/** How long the server may take to answer the question. */
const patience = (): number => Math.max(SILENCE_MS, 2 * longest.usual, 2 * longest.afterSilence);

function noteTime(took: number, wasInterrupted: boolean): void {
  if (!wasInterrupted) longest.usual = Math.max(longest.usual, took);
  else {
    longest.afterSilence = Math.max(longest.afterSilence, took);
    stopTrial();
    stopTrial = after(TRIAL_MS, () => {
      longest.afterSilence = 0;
    });
  }
}

function ask(): void {
  const asked = now();
  const before = interruptions;
  const connection = new AbortController();
  const stopLimit = after(QUESTION_LIMIT_MS, () => connection.abort());
  const noteAnswer = () => {
    noteTime(Math.min(now() - asked, QUESTION_LIMIT_MS), silent || interruptions !== before);
    noteSign();
  };
  transport
    .send(serverUrl(QUESTION), { method: 'HEAD', cache: 'no-store', signal: connection.signal })
    .then(noteAnswer, () => {})
    .finally(stopLimit);
}

const waiting = new Set<object>();
/** The requests whose large body is still being sent. On a slow line, it holds up everything else. */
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
  ask();
  stopTimer = after(patience(), () => {
    keepAsking();
    setSilent(true);
  });
}

function keepAsking(): void {
  stopTimer = after(PAUSE_MS, () => {
    ask();
    keepAsking();
  });
}

/** Call when a request is sent, with the time that its body takes. Returns a function to call at its end. */
export function expectSign(sendingMs: number): () => void {
  const request = {};
  const endSending = () => {
    if (sending.delete(request)) watch();
  };
  waiting.add(request);
  if (sendingMs > LONG_SENDING_MS) {
    sending.add(request);
    after(sendingMs, endSending);
  }
  if (!isWatching || sending.has(request)) watch();
  return () => {
    waiting.delete(request);
    endSending();
  };
}

/** Call when anything has come from the server, such as a piece of an answer. */
export function noteSign(): void {
  setSilent(false);
  watch();
}

/** For calls that can't wait in the queue: asks a silent server, and gives it the time to answer. */
export async function askFirst(): Promise<void> {
  if (!silent) return;
  let stop = () => {};
  const answered = new Promise<void>((resolve) => {
    stop = listeners.add(() => resolve());
  });
  ask();
  await Promise.race([answered, wait(patience())]);
  stop();
}

/** Call after a change of network: the server may be in reach again, and faster. */
export function startAfresh(): void {
  longest = { usual: 0, afterSilence: 0 };
  noteSign();
}

watchAppState((state) => {
  isInFront = state === 'active';
  if (isInFront) return noteSign();
  stopTimer();
  isWatching = false;
  // Meanwhile, the phone may hold answers back.
  interruptions += 1;
});
