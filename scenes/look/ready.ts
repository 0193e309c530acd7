import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { settle } from '../harness/settle.ts';

const loadingIn = (lang: string): string => {
  const texts = new URL(`../../src/i18n/dictionaries/${lang}/common.json`, import.meta.url);
  return JSON.parse(readFileSync(texts, 'utf8')).loadingContent;
};

/** What is shown while content loads. Progress bars with a value are content, showing a person's progress. */
const placeholders = ['en', 'pl', 'tr']
  .map((lang) => `[aria-label="${loadingIn(lang)}"]`)
  .concat('[role="progressbar"]:not([aria-valuenow])')
  .join();

/** Waits until everything is loaded and stands still, or for `limit` milliseconds where something always moves. */
export async function ready(page: Page, limit?: number): Promise<void> {
  const loading = page.locator(placeholders).filter({ visible: true });
  await settle(page, limit);
  while ((await loading.count()) > 0) {
    await loading.first().waitFor({ state: 'hidden' });
    await settle(page, limit);
  }
}
