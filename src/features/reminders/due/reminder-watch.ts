import { watchComingBack } from '@/data/connection/coming-back';
import { subscribeReminderChanges } from '@/data/resource-caches';
import { after, now } from '@/platform/clock';
import { restoreAlerts } from '../alerts';
import { checkReminders } from './due-check';

const RETRY_MS = 60_000;

/** A browser's timer of more than 24 days fires at once. */
const LONGEST_WAIT_MS = 24 * 60 * 60 * 1000;

/**
 * Runs `checkReminders` whenever the user or the connection comes back, after each change made here, and when
 * the next reminder comes due. Also restores the alerts of this device, once in a run of the app.
 */
export function createReminderWatch() {
  let isOver = true;
  let since = 0;
  let stopTimer = () => {};
  let hasRestored = false;

  async function check(): Promise<void> {
    const next = await checkReminders(
      () => isOver,
      () => since,
    );
    if (isOver) return;
    const wait = next === null ? RETRY_MS : Math.min(next - now(), LONGEST_WAIT_MS);
    stopTimer();
    stopTimer = after(wait, check);
  }

  return {
    /** Returns a function that ends it. */
    start(): () => void {
      isOver = false;
      if (!hasRestored) void restoreAlerts();
      hasRestored = true;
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
