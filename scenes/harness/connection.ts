import type { BrowserContext } from 'playwright-core';
import { serveBuiltFiles } from './built-files.ts';

/** On a phone, the app's own files are there without a connection; in the browser, they are served here. */
export function connectionOf(context: BrowserContext) {
  let stopServing: (() => Promise<void>) | undefined;
  return {
    async cut(offline: boolean) {
      await stopServing?.();
      stopServing = offline ? await serveBuiltFiles(context) : undefined;
      await context.setOffline(offline);
      await context.addInitScript(tellConnection, !offline);
      await Promise.all(context.pages().map((page) => page.evaluate(tellConnection, !offline)));
    },
  };
}

/** Runs in the page, since after each load Chromium reports a connection even if there is none. */
function tellConnection(isOnline: boolean): void {
  const isNews = navigator.onLine !== isOnline;
  Object.defineProperty(navigator, 'onLine', { configurable: true, value: isOnline });
  if (isNews) window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'));
}
