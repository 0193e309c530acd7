import { after } from '@/platform/clock';

type Waiting = { promise: Promise<unknown>; cancel: () => void };

const inFlight = new Map<string, Promise<unknown>>();
const waiting = new Map<string, Waiting>();

/** Calls with the same key share one piece of work, and its outcome, while it runs. */
export function coalesceRequest<T>(key: string, work: () => Promise<T>): Promise<T> {
  const running = inFlight.get(key);
  if (running) return running as Promise<T>;
  const started = Promise.resolve().then(work);
  const forget = () => {
    if (inFlight.get(key) === started) inFlight.delete(key);
  };
  inFlight.set(key, started);
  started.then(forget, forget);
  return started;
}

/** Like `coalesceRequest`, but the work starts `delayMs` after the first call. Null if it was cancelled. */
export function debounceRequest<T>(key: string, delayMs: number, work: () => Promise<T>): Promise<T | null> {
  const earlier = inFlight.get(key) ?? waiting.get(key)?.promise;
  if (earlier) return earlier as Promise<T | null>;
  let settle: (outcome: Promise<T> | null) => void = () => {};
  const promise = new Promise<T | null>((resolve) => {
    settle = resolve;
  });
  const stopTimer = after(delayMs, () => {
    waiting.delete(key);
    settle(coalesceRequest(key, work));
  });
  waiting.set(key, {
    promise,
    cancel: () => {
      stopTimer();
      settle(null);
    },
  });
  return promise;
}

export function resetRequestCoordinator(): void {
  for (const call of waiting.values()) call.cancel();
  waiting.clear();
  inFlight.clear();
}
