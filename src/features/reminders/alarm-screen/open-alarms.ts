import { createState } from '@/data/state';

/** How many alarms have their window open. The app runs in the same engine, and may be open behind them. */
export const openAlarms = createState({ count: 0 });

export function countOpenAlarm(): () => void {
  openAlarms.set(({ count }) => ({ count: count + 1 }));
  return () => openAlarms.set(({ count }) => ({ count: count - 1 }));
}
