import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { launchBrowser } from '../scenes/harness/browser.ts';
import { startPhone } from '../scenes/harness/phone.ts';
import { startServer } from '../scenes/harness/server.ts';
import type { TaskSeed } from '../server/seed/types.ts';

const owner = 'olivia@example.org';
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

/** A hundred top tasks with nine others below each. */
const tasks = numbers(100).map(
  (top): TaskSeed => ({
    title: `Task ${top}`,
    subtasks: numbers(9).map((sub) => ({ title: `Subtask ${top}.${sub}` })),
  }),
);

/** The longest time between two frames while something is done, in milliseconds. */
async function longestFrame(page: Page, work: () => Promise<unknown>): Promise<number> {
  await page.evaluate(() => {
    const frames = { last: performance.now(), longest: 0, isOn: true };
    Object.assign(window, { frames });
    requestAnimationFrame(function next(time) {
      frames.longest = Math.max(frames.longest, time - frames.last);
      frames.last = time;
      if (frames.isOn) requestAnimationFrame(next);
    });
  });
  await work();
  await page.waitForTimeout(600);
  return page.evaluate(() => {
    const { frames } = window as unknown as { frames: { longest: number; isOn: boolean } };
    frames.isOn = false;
    return frames.longest;
  });
}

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
    const row = (at: number) => page.getByRole('button', { name: /^Task \d+$/ }).nth(at);
    await row(2).tap({ trial: true });
    await page.waitForTimeout(1500);
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const scroll = () =>
      session.send('Input.synthesizeScrollGesture', { x: 200, y: 600, yDistance: -3000, speed: 2500 });
    const markers = page.getByRole('button', { name: 'Expand subtasks' });
    const change = async () => {
      await page.getByRole('button', { name: 'Open task menu' }).nth(3).tap();
      await page.getByText('To do').last().tap();
      await page.getByText('In progress').last().tap();
    };
    const steps: [string, () => Promise<unknown>][] = [
      ['standing still', async () => {}],
      ['opening a branch', () => markers.nth(2).tap()],
      ['opening another', () => markers.nth(2).tap()],
      ['taking a change', change],
      ['scrolling', scroll],
    ];
    for (const [name, work] of steps) {
      console.log(`${name}: longest frame ${(await longestFrame(page, work)).toFixed(0)} ms`);
    }
    await phone.close();
  } finally {
    await browser.close();
    await server.stop();
  }
});
