import { after, now } from '@/platform/clock';
import type { LoaderType } from './loader-types';

export type LoaderTexts = { title?: string; subtitle?: string };
export type LoaderRequest = LoaderTexts & { type: LoaderType };

/** Runs `task`, and covers the app if it is slow. Resolves or rejects with the result of `task`. */
export type RunBusy = <T>(type: LoaderType, task: () => T | Promise<T>, texts?: LoaderTexts) => Promise<T>;

const SHOW_DELAY = 150;
const MIN_VISIBLE = 450;

/** Decides when the overlay comes and goes, and calls `draw` at every change. */
export function createBusyControl(draw: (request: LoaderRequest | null) => void) {
  let running = 0;
  let shownAt: number | null = null;
  let cancelShow = () => {};
  let cancelHide = () => {};

  const begin = (request: LoaderRequest) => {
    running += 1;
    cancelHide();
    if (shownAt !== null) {
      draw(request);
      return;
    }
    cancelShow();
    cancelShow = after(SHOW_DELAY, () => {
      shownAt = now();
      draw(request);
    });
  };

  const end = () => {
    running -= 1;
    if (running > 0) return;
    cancelShow();
    if (shownAt === null) return;
    // The phone's clock may have been set back meanwhile.
    const visible = Math.max(0, now() - shownAt);
    cancelHide = after(Math.max(0, MIN_VISIBLE - visible), () => {
      shownAt = null;
      draw(null);
    });
  };

  const run: RunBusy = async (type, task, texts) => {
    begin({ type, ...texts });
    try {
      return await task();
    } finally {
      end();
    }
  };

  const stop = () => {
    cancelShow();
    cancelHide();
  };

  return { run, stop };
}
