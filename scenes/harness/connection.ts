import type { BrowserContext } from 'playwright-core';
import { serveBuiltFiles } from './built-files.ts';

/** Cuts and restores a phone's connection. The app's own files still load without it, as on a real phone. */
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

/** Runs in the page, and corrects `navigator.onLine`: after each load, Chromium says that it is online. */
function tellConnection(isOnline: boolean): void {
  const isNews = navigator.onLine !== isOnline;
  Object.defineProperty(navigator, 'onLine', { configurable: true, value: isOnline });
  if (isNews) window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'));
}
