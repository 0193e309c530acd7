import { useEffect, useState } from 'react';
import { watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';
import { dayAfter } from '../calendar-days';

const readers = new Set<() => void>();
let stopTimer = () => {};

/** One timer serves all readers, since each row of a list may be one. */
function tellTime(): void {
  stopTimer();
  const midnight = dayAfter(new Date(now())).getTime();
  // A second late: a timer that fires early would still find the old day.
  if (readers.size > 0) stopTimer = after(midnight - now() + 1000, tellTime);
  for (const read of [...readers]) read();
}

// A phone runs no timers while the app is in the background.
watchAppState(tellTime);

/** Calls `read` now, at midnight and whenever the app is opened again. Returns a function that unsubscribes. */
export function watchTime(read: () => void): () => void {
  readers.add(read);
  if (readers.size === 1) tellTime();
  else read();
  return () => void readers.delete(read);
}

const minuteOf = (time: number) => Math.floor(time / 60_000);

/**
 * The time at which `shown` came, the day began or the app was opened again, whichever was last. For what depends
 * only on the day, take `useToday`.
 */
export function useNow(shown?: unknown): number {
  const [read, setRead] = useState(() => ({ time: now(), shown }));
  if (read.shown !== shown) setRead({ time: now(), shown });
  useEffect(
    () =>
      watchTime(() =>
        setRead((old) => (minuteOf(old.time) === minuteOf(now()) ? old : { ...old, time: now() })),
      ),
    [],
  );
  return read.time;
}
