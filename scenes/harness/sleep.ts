import type { Page } from 'playwright-core';

/**
 * Runs in each page before the app. Timers that come due while the app is hidden wait until it is shown again,
 * as Android lets them wait.
 */
export function sleepWhileHidden(): void {
  // The note editor's page is a web view on a phone, whose timers go on.
  if (window !== window.top) return;
  type Work = (...given: unknown[]) => void;
  type Timers = Record<string, (work: unknown, ...rest: unknown[]) => number>;
  const timers = window as unknown as Timers;
  const due = new Map<string, () => void>();
  for (const [start, stop] of [
    ['setTimeout', 'clearTimeout'],
    ['setInterval', 'clearInterval'],
    ['requestAnimationFrame', 'cancelAnimationFrame'],
  ] as const) {
    const begin = timers[start]!.bind(window);
    const end = timers[stop]!.bind(window);
    timers[start] = (work, ...rest) => {
      const timer = begin(
        (...given: unknown[]) => {
          const run = () => (work as Work)(...given);
          if (document.visibilityState === 'hidden') due.set(`${start} ${timer}`, run);
          else run();
        },
        ...rest,
      );
      return timer;
    };
    timers[stop] = (timer) => {
      due.delete(`${start} ${timer}`);
      return end(timer);
    };
  }
  const wake = () => {
    for (const [timer, run] of due) {
      if (document.visibilityState === 'hidden') return;
      due.delete(timer);
      run();
    }
  };
  document.addEventListener('visibilitychange', () => window.setTimeout(wake));
}

/** Runs in the page, and makes the app think that it is visible or hidden. */
export function showApp(isVisible: boolean): void {
  Object.defineProperty(document, 'visibilityState', {
    configurable: true,
    value: isVisible ? 'visible' : 'hidden',
  });
  document.dispatchEvent(new Event('visibilitychange'));
}

/** Ends the page at once: it gets no event in which it could store anything. */
export async function kill(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const ended = page.waitForEvent('crash');
  // The answer never comes.
  session.send('Page.crash').catch(() => {});
  await ended;
}
