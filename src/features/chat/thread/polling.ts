import { currentAppState, watchAppState } from '@/platform/app-state';
import { after } from '@/platform/clock';

const SHORTEST_WAIT_MS = 3000;
const LONGEST_WAIT_MS = 15_000;

export type Polling = {
  /** Polls at once, and goes back to the shortest wait. */
  wake: () => void;
  stop: () => void;
};

/**
 * Calls `step` again and again: less often while nothing changes, never while the app is in the background.
 * `step` returns whether there was news. It must not throw; only one call runs at a time.
 */
export function startPolling(step: () => Promise<boolean>): Polling {
  let wait = SHORTEST_WAIT_MS;
  let isRunning = false;
  let wasWoken = false;
  let hasStopped = false;
  let cancelTimer = () => {};
  const isWanted = () => !hasStopped && currentAppState() === 'active';

  async function run(): Promise<void> {
    cancelTimer();
    wasWoken = isRunning;
    if (isRunning) return;
    isRunning = true;
    const hasNews = await step();
    isRunning = false;
    if (!isWanted()) return;
    // The news for which `wake` was called may be missing from this answer.
    if (wasWoken) return run();
    wait = hasNews ? SHORTEST_WAIT_MS : Math.min(Math.round(wait * 1.5), LONGEST_WAIT_MS);
    cancelTimer = after(wait, run);
  }

  function wake(): void {
    wait = SHORTEST_WAIT_MS;
    if (isWanted()) void run();
  }

  const unwatch = watchAppState((state) => (state === 'active' ? wake() : cancelTimer()));
  wake();
  return {
    wake,
    stop() {
      hasStopped = true;
      cancelTimer();
      unwatch();
    },
  };
}
