import { watchComingBack } from '@/data/connection/coming-back';
import { subscribeReminderChanges } from '@/data/resource-caches';
import { after, now } from '@/platform/clock';
import { checkReminders } from './due-check';

/** A browser's timer of more than 24 days fires at once. */
const LONGEST_WAIT_MS = 24 * 60 * 60 * 1000;

/**
 * Runs `checkReminders` whenever the user or the connection comes back, after each change made here, and when
 * the next reminder comes due.
 */
export function createReminderWatch() {
  let isOver = true;
  let since = 0;
  let stopTimer = () => {};

  async function check(): Promise<void> {
    const next = await checkReminders(
      () => isOver,
      () => since,
    );
    if (isOver || next === null) return;
    stopTimer();
    stopTimer = after(Math.min(next - now(), LONGEST_WAIT_MS), check);
  }

  return {
    /** Returns a function that ends it. */
    start(): () => void {
      isOver = false;
      const stops = [watchComingBack(check), subscribeReminderChanges(check)];
      return () => {
        isOver = true;
        stopTimer();
        for (const stop of stops) stop();
      };
    },
    /** Checks now. Only reminders that came due after `from` are shown, until the next call. */
    look(from: number): void {
      since = from;
      void check();
    },
  };
}
