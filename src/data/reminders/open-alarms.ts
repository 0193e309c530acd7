import { createState } from '../state';

/** How many alarms have their window open. The app may run behind them. */
export const openAlarms = createState({ count: 0 });

export function countOpenAlarm(): () => void {
  openAlarms.set(({ count }) => ({ count: count + 1 }));
  return () => openAlarms.set(({ count }) => ({ count: count - 1 }));
}
