import { currentAppState, watchAppState } from '@/platform/app-state';
import { after } from '@/platform/clock';
import { QueueRefusal } from './ledger/refusal';

const TRIES = 4;
const PAUSE_MS = 1000;

/** Ends early when the app is left: a phone runs no timers in the background, and may end the app there. */
const pause = () =>
  new Promise<void>((resolve) => {
    const end = () => {
      for (const stop of stops) stop();
      resolve();
    };
    const stops = [watchAppState(end), after(PAUSE_MS, end)];
  });

/**
 * Retries a write that fails, perhaps only for a moment. If the user had to repeat the change, it would get a
 * new key, and the server might carry it out twice.
 */
export async function insistently(work: () => Promise<void>): Promise<void> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await work();
    } catch (error) {
      if (error instanceof QueueRefusal || attempt === TRIES) throw error;
      if (attempt > 1 || currentAppState() !== 'background') await pause();
    }
  }
}
