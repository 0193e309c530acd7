import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { runSplashSequence } from './splash-sequence';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const comes = async () => undefined;
const never = () => new Promise(() => undefined);
const fails = () => Promise.reject(new Error('no'));

it.each([
  ['everything at once', comes, comes, 0, 1500],
  ['images that never come', never, comes, 3000, 4500],
  ['data that never comes', comes, never, 0, 5000],
  ['images that fail, data that fails', fails, fails, 0, 1500],
])('%s', async (_, images, prefetch, ready, done) => {
  const start = Date.now();
  const times: string[] = [];
  const note = (step: string) => () => void times.push(`${step} ${Date.now() - start}`);
  runSplashSequence({
    preloadImages: images,
    hideNativeSplash: async () => undefined,
    prefetch: prefetch(),
    onReady: note('ready'),
    onDone: note('done'),
  });
  await vi.advanceTimersByTimeAsync(20_000);
  expect(times).toEqual([`ready ${ready}`, `done ${done}`]);
});

it('goes on when the native splash refuses to go, and does nothing once stopped', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const [onReady, onDone] = [vi.fn(), vi.fn()];
  const stop = runSplashSequence({
    preloadImages: async () => undefined,
    hideNativeSplash: () => Promise.reject(new Error('no')),
    prefetch: Promise.resolve(),
    onReady,
    onDone,
  });
  await vi.advanceTimersByTimeAsync(100);
  expect(warn).toHaveBeenCalledWith('Splash kapatılamadı:', expect.any(Error));
  expect(onReady).toHaveBeenCalledOnce();
  stop();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(onDone).not.toHaveBeenCalled();
});
