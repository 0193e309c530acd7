import type { Locator } from 'playwright-core';
import { test } from 'vitest';
import { launchBrowser } from '../scenes/harness/browser.ts';
import { startPhone } from '../scenes/harness/phone.ts';
import { startServer } from '../scenes/harness/server.ts';
import type { TaskSeed } from '../server/seed/types.ts';
import { median } from './measure.ts';
import { longestWork } from './page-work.ts';

const owner = 'olivia@example.org';
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

/** A hundred top tasks with nine others below each. */
const tasks = numbers(100).map(
  (top): TaskSeed => ({
    title: `Task ${top}`,
    subtasks: numbers(9).map((sub) => ({ title: `Subtask ${top}.${sub}` })),
  }),
);

const ROUNDS = 7;

test('A project with 1,000 tasks on a processor four times slower', async () => {
  const browser = await launchBrowser();
  const server = await startServer({
    people: [{ email: owner }],
    projects: [{ name: 'Large', owner, tasks }],
  });
  try {
    const phone = await startPhone(browser, server, {
      as: owner,
      route: `/tasks/${server.ids.projects.Large}`,
    });
    const { page } = phone;
    const arrows = (name: string) => page.getByRole('button', { name });
    await arrows('Expand subtasks').nth(2).tap({ trial: true });
    await page.waitForTimeout(1500);
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: { x: number; y: number }) =>
      session.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [at] : [] });
    /** Finds the place first: looking for it is work of the page too. */
    const tapOn = async (locator: Locator) => {
      const box = (await locator.boundingBox())!;
      const at = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
      return async () => {
        await send('touchStart', at);
        await send('touchEnd');
      };
    };
    const flick = async (from: number, to: number) => {
      await send('touchStart', { x: 200, y: from });
      for (let step = 1; step <= 12; step += 1) {
        await send('touchMove', { x: 200, y: from + ((to - from) * step) / 12 });
        await page.waitForTimeout(12);
      }
      await send('touchEnd');
      await page.waitForTimeout(200);
    };
    const scroll = async (times: number, from: number, to: number) => {
      for (let time = 0; time < times; time += 1) await flick(from, to);
    };
    const choose = async (status: string) => {
      await arrows('Open task menu').nth(3).tap();
      await page.getByRole('button', { name: /^Status: / }).tap();
      const option = page.getByRole('button', { name: new RegExp(`${status}$`) });
      await option.waitFor();
      await page.waitForTimeout(600);
      return tapOn(option);
    };

    // Something plain to hold the figures against.
    const drawBoxes = () =>
      page.evaluate(() => {
        const boxes = document.createElement('div');
        boxes.innerHTML = '<div style="display:flex"><span>box</span></div>'.repeat(2000);
        document.body.append(boxes);
        boxes.getBoundingClientRect();
        boxes.remove();
      });

    const figures: Record<string, number[]> = {};
    const measure = async (name: string, work: () => Promise<unknown>) => {
      figures[name] = [...(figures[name] ?? []), await longestWork(session, work)];
    };
    for (let round = 0; round < ROUNDS; round += 1) {
      await measure('opening a branch', await tapOn(arrows('Expand subtasks').nth(2)));
      await measure('closing it', await tapOn(arrows('Collapse subtasks').first()));
      await measure('taking a change', await choose(round % 2 ? 'To do' : 'In progress'));
      await measure('scrolling', () => scroll(3, 760, 160));
      await scroll(8, 160, 760);
      await measure('2,000 plain boxes', drawBoxes);
    }
    const baseline = median(figures['2,000 plain boxes']!);
    for (const [name, times] of Object.entries(figures)) {
      const time = median(times);
      console.log(
        `1,000 tasks, ${name}: ${time.toFixed(0)} ms at a stretch; ${(time / baseline).toFixed(2)} times the plain boxes`,
      );
    }
    await phone.close();
  } finally {
    await browser.close();
    await server.stop();
  }
});
