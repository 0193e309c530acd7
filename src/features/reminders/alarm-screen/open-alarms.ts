import { createState } from '@/data/state';

/** How many alarms have their window open. The app may run behind them, and reads this in `useIsInFront`. */
export const openAlarms = createState({ count: 0 });

export function countOpenAlarm(): () => void {
  openAlarms.set(({ count }) => ({ count: count + 1 }));
  return () => openAlarms.set(({ count }) => ({ count: count - 1 }));
}
