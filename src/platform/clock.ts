/** Time and timers, looked up at each call so that a simulation can give its own. */
export const now = (): number => Date.now();

/** Runs `work` once after `ms`. Returns a function that cancels it. */
export function after(ms: number, work: () => void): () => void {
  const timer = setTimeout(work, ms);
  return () => clearTimeout(timer);
}

export const wait = (ms: number): Promise<void> => new Promise((resolve) => void after(ms, resolve));
