import { wait } from '@/platform/clock';

const IMAGE_WAIT = 3000;
const ANIMATED_SPLASH_MINIMUM = 1500;
const PREFETCH_WAIT = 5000;

type Steps = {
  preloadImages: () => Promise<unknown>;
  hideNativeSplash: () => Promise<unknown>;
  /** Resolves when the user's first data is there. */
  prefetch: Promise<unknown>;
  /** The animated splash may begin. */
  onReady: () => void;
  /** The animated splash may end. */
  onDone: () => void;
};

/**
 * Replaces the native splash by the animated one, and ends that when the app is ready. Pictures and data delay
 * the app only up to their limits.
 */
export function runSplashSequence(steps: Steps): () => void {
  let stopped = false;
  const run = async () => {
    await Promise.race([settled(steps.preloadImages()), wait(IMAGE_WAIT)]);
    if (stopped) return;
    await steps.hideNativeSplash().catch((error) => console.warn('Splash kapatılamadı:', error));
    if (stopped) return;
    steps.onReady();
    await Promise.all([
      wait(ANIMATED_SPLASH_MINIMUM),
      Promise.race([settled(steps.prefetch), wait(PREFETCH_WAIT)]),
    ]);
    if (!stopped) steps.onDone();
  };
  void run();
  return () => {
    stopped = true;
  };
}

const settled = (work: Promise<unknown>) => work.catch(() => undefined);
