/** `src/data` takes time and timers only from here, so that tests and `npm run storm` can set the clock. */
export const now = (): number => Date.now();

/** Runs `work` once after `ms`. Returns a function that cancels it. */
export function after(ms: number, work: () => void): () => void {
  const timer = setTimeout(work, ms);
  return () => clearTimeout(timer);
}

export const wait = (ms: number): Promise<void> => new Promise((resolve) => void after(ms, resolve));
