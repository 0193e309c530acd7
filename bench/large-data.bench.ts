import type { Browser, BrowserContext } from 'playwright-core';
import { test } from 'vitest';
import { launchBrowser, newPhoneContext } from '../scenes/harness/browser.ts';
import { startServer } from '../scenes/harness/server.ts';
import { storedSignIn } from '../scenes/harness/stored.ts';
import { largeOwner, largeSeed } from '../server/large.ts';
import { median } from './measure.ts';
import { longestFrame } from './page-frames.ts';

const ROUNDS = 1;
/** After so long on another screen, the hub (`/projects`) asks the server again. */
const SINCE_LAST_LOOK_MS = 10_500;

type Figures = Map<string, number[]>;

/** Opens the hub in a new page, on a processor four times slower, and counts what comes over the network. */
async function openHub(context: BrowserContext) {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  const loaded = { files: 0, appData: 0 };
  session.on('Network.loadingFinished', ({ encodedDataLength }) => {
    loaded.files += encodedDataLength;
  });
  session.on('Network.requestWillBeSent', ({ request }) => {
    if (request.method === 'GET' && request.url.includes('/api/me/app-data')) loaded.appData += 1;
  });
  await session.send('Network.enable');
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const start = performance.now();
  await page.goto('/projects');
  await page.getByTestId('splash').waitFor({ state: 'detached', timeout: 60_000 });
  await page.getByText('Note 1', { exact: true }).first().waitFor({ timeout: 60_000 });
  return { page, ms: performance.now() - start, loaded };
}

async function figuresOf(browser: Browser, projects: number): Promise<Figures> {
  const seed = largeSeed(Date.now(), 'password');
  const few = projects * 5;
  const server = await startServer({
    ...seed,
    projects: seed.projects?.slice(0, projects),
    notes: seed.notes?.slice(0, few),
    checklists: seed.checklists?.slice(0, few),
  });
  const context = await newPhoneContext(browser, {}, server.origin, await storedSignIn(server, largeOwner));
  const figures: Figures = new Map();
  const note = (name: string, figure: number) => figures.set(name, [...(figures.get(name) ?? []), figure]);
  try {
    const first = await openHub(context);
    await first.page.waitForTimeout(8000);
    note('first visit, kB loaded', first.loaded.files / 1000);
    await first.page.close();
    for (let round = 0; round < ROUNDS; round += 1) {
      const { page, ms, loaded } = await openHub(context);
      await page.waitForTimeout(8000);
      note('later start, ms', ms);
      note('later start, kB loaded', loaded.files / 1000);
      note('later start, readings of the app data', loaded.appData);
      await page
        .getByRole('button', { name: /^Search/ })
        .last()
        .tap();
      await page.keyboard.type('pro');
      await page.waitForTimeout(1000);
      note(
        'a key in the search, longest frame in ms',
        await longestFrame(page, () => page.keyboard.type('j')),
      );
      await page.keyboard.press('Escape');
      await page.getByText('Note 1', { exact: true }).first().waitFor();
      await page.getByText('Note 1', { exact: true }).first().tap();
      await page.waitForTimeout(SINCE_LAST_LOOK_MS);
      note(
        'back to the hub, longest frame in ms',
        await longestFrame(page, async () => {
          await page.goBack();
          await page.waitForTimeout(6000);
        }),
      );
      await page.close();
    }
    return figures;
  } finally {
    await context.close();
    await server.stop();
  }
}

test('The hub in a browser, with the large data set', { timeout: 900_000 }, async () => {
  const browser = await launchBrowser();
  try {
    const small = await figuresOf(browser, 5);
    const large = await figuresOf(browser, 200);
    for (const [name, figure] of large) {
      const [its, other] = [median(figure), median(small.get(name)!)];
      console.log(`10,000 tasks, ${name}: ${its.toFixed(0)}; with 250 tasks: ${other.toFixed(0)}`);
    }
  } finally {
    await browser.close();
  }
});
