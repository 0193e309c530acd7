type Work = (...given: unknown[]) => void;

/** The app's timers. While another app is open they wait, as on a phone, and once the app `isOver` they end. */
export function createTimers(isOver: () => boolean) {
  let isAsleep = false;
  const due = new Map<NodeJS.Timeout, () => void>();
  const timer =
    (start: typeof setTimeout | typeof setInterval) =>
    (work: Work, ms?: number, ...given: unknown[]): NodeJS.Timeout => {
      const run = () => isOver() || work(...given);
      const started = start(() => (isAsleep ? due.set(started, run) : run()), ms);
      return started;
    };
  const stop = (started: NodeJS.Timeout) => {
    due.delete(started);
    clearTimeout(started);
  };
  const begin = timer(setTimeout);
  const nextFrame = (draw: (time: number) => void) => begin(() => draw(performance.now()), 16);
  return {
    globals: {
      setTimeout: begin,
      clearTimeout: stop,
      setInterval: timer(setInterval),
      clearInterval: stop,
      requestAnimationFrame: nextFrame,
      cancelAnimationFrame: stop,
      requestAnimationFrameFinalizer: nextFrame,
    },
    setAsleep(next: boolean) {
      isAsleep = next;
      if (next) return;
      const waiting = [...due.values()];
      due.clear();
      // At once, so that no later timer overtakes them.
      waiting.forEach(queueMicrotask);
    },
  };
}
