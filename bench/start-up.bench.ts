import { readFileSync } from 'node:fs';
import { afterAll } from 'vitest';
import { launchBrowser, newPhoneContext } from '../scenes/harness/browser.ts';
import { startPhone } from '../scenes/harness/phone.ts';
import { startServer } from '../scenes/harness/server.ts';
import { settle } from '../scenes/harness/settle.ts';
import { measure } from './measure.ts';

const owner = 'owner@example.com';
/** The shortest time that the splash is shown, and its fading out. */
const SPLASH_MS = 1500 + 280;

const browser = await launchBrowser();
const server = await startServer();
afterAll(async () => {
  await browser.close();
  await server.stop();
});

const phone = await startPhone(browser, server, { as: owner, route: '/' });
await phone.page.evaluate((key) => localStorage.setItem(key, 'allNotes'), `@vemra/start-page:${owner}`);
await phone.restart();
await phone.sees('Winter menu');
await settle(phone.page);

const splash = () => phone.page.getByTestId('splash');

// Without the root element, the app's scripts run but draw nothing.
const empty = await newPhoneContext(browser, {}, server.origin);
const page = readFileSync(new URL('../dist/web/index.html', import.meta.url), 'utf8');
await empty.route('**/empty', (route) =>
  route.fulfill({ contentType: 'text/html', body: page.replace('id="root"', '') }),
);

measure('From opening the app to its first usable screen', {
  work: async () => {
    await phone.restart();
    await phone.sees('Winter menu');
  },
  baseline: async () => {
    const other = await empty.newPage();
    await other.goto('/empty');
    await other.close();
  },
  baselineName: 'an empty page with the same scripts',
});

// The app should have loaded all that it waits for before the splash has played.
measure('From opening the app to the end of its splash', {
  rounds: 5,
  work: async () => {
    await phone.restart();
    await splash().waitFor({ state: 'visible' });
    await splash().waitFor({ state: 'detached' });
  },
  baseline: async () => {
    await phone.restart();
    await splash().waitFor({ state: 'visible' });
    await phone.page.waitForTimeout(SPLASH_MS);
  },
  baselineName: 'up to the splash, and its shortest time',
});
