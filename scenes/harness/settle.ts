import type { Page } from 'playwright-core';

/** Waits until the splash has gone and the screen stands still, or for `limit` milliseconds where something always moves. */
export async function settle(page: Page, limit = 6000): Promise<void> {
  await page.locator('#root > *').first().waitFor({ state: 'attached' });
  await page.getByTestId('splash').waitFor({ state: 'detached' });
  await page.evaluate(async (most) => {
    await document.fonts.ready;
    await new Promise<void>((resolve) => {
      const quiet = () => window.setTimeout(finish, 400);
      let timer = quiet();
      const last = window.setTimeout(() => finish(), most);
      const observer = new MutationObserver(() => {
        window.clearTimeout(timer);
        timer = quiet();
      });
      observer.observe(document, { subtree: true, childList: true, attributes: true, characterData: true });
      function finish() {
        observer.disconnect();
        window.clearTimeout(last);
        window.clearTimeout(timer);
        resolve();
      }
    });
  }, limit);
}
