import type { Browser } from 'playwright-core';
import { test } from 'vitest';
import { launchBrowser, newPhoneContext } from '../scenes/harness/browser.ts';
import { startServer } from '../scenes/harness/server.ts';
import { settle } from '../scenes/harness/settle.ts';
import { storedSignIn } from '../scenes/harness/stored.ts';
import { largeOwner } from '../server/large.ts';
import { fingerOf } from './finger.ts';
import { mostWorkInFrame } from './frame-work.ts';
import { median } from './measure.ts';
import { SCREEN_ACTIONS, type ScreenAction, seedOf } from './screen-actions.ts';

const ROUNDS = 5;

async function startPhone(browser: Browser, tenths: number) {
  const server = await startServer(seedOf(tenths));
  const context = await newPhoneContext(browser, {}, server.origin, await storedSignIn(server, largeOwner));
  return {
    /** Opens the action's screen. Each call of `measure` measures the action once. */
    async open({ route, aim }: ScreenAction) {
      const page = await context.newPage();
      const finger = fingerOf(await context.newCDPSession(page));
      await page.goto(route(server.ids));
      await settle(page);
      return {
        async measure() {
          const act = await aim(page, finger);
          await page.waitForTimeout(1000);
          return mostWorkInFrame(page, act);
        },
        close: () => page.close(),
      };
    },
    close: () => context.close().then(server.stop),
  };
}

test('What people do on a screen, with ten times the data', { timeout: 1_800_000 }, async () => {
  const browser = await launchBrowser();
  try {
    const [few, many] = [await startPhone(browser, 1), await startPhone(browser, 10)];
    for (const action of SCREEN_ACTIONS) {
      const [small, large] = [await few.open(action), await many.open(action)];
      const work = { small: [] as number[], large: [] as number[] };
      for (let round = -1; round < ROUNDS; round += 1) {
        const [its, other] = [await large.measure(), await small.measure()];
        if (round < 0) continue;
        work.large.push(its);
        work.small.push(other);
      }
      const [its, other] = [median(work.large), median(work.small)];
      console.log(
        `10,000 tasks, ${action.name}, most work for a frame: ${its.toFixed(0)} ms; ` +
          `with a tenth of everything: ${other.toFixed(0)} ms; ${(its / other).toFixed(1)} times`,
      );
      await small.close();
      await large.close();
    }
    await few.close();
    await many.close();
  } finally {
    await browser.close();
  }
});
