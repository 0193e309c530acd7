import { useEffect, useState } from 'react';
import { watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';

const MINUTE_MS = 60_000;

const readers = new Set<() => void>();
let stopTimer = () => {};

/** One timer serves all readers, since each row of a list may be one. */
function tellTime(): void {
  stopTimer();
  // A second late: a timer that fires early would still find the old minute.
  if (readers.size > 0) stopTimer = after(MINUTE_MS - (now() % MINUTE_MS) + 1000, tellTime);
  for (const read of [...readers]) read();
}

// A phone runs no timers while the app is in the background.
watchAppState(tellTime);

/** Calls `read` now, each minute and whenever the app is opened again. Returns a function that unsubscribes. */
export function watchTime(read: () => void): () => void {
  readers.add(read);
  if (readers.size === 1) tellTime();
  else read();
  return () => void readers.delete(read);
}

const minuteOf = (time: number) => Math.floor(time / MINUTE_MS);

/** The present time, at most a minute old. For what depends only on the day, take `useToday`. */
export function useNow(): number {
  const [time, setTime] = useState(now);
  useEffect(() => watchTime(() => setTime((old) => (minuteOf(old) === minuteOf(now()) ? old : now()))), []);
  return time;
}
