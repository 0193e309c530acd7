import type { Browser } from 'playwright-core';
import { test } from 'vitest';
import { launchBrowser } from '../scenes/harness/browser.ts';
import { startPhone } from '../scenes/harness/phone.ts';
import { startServer } from '../scenes/harness/server.ts';
import { fingerOf } from './finger.ts';
import { median } from './measure.ts';
import { framesWithGap, longestFrame, timeUntilRow } from './page-frames.ts';

const owner = 'olivia@example.org';
const ROUNDS = 7;
const TO_BRANCH = 'from the tap to the open branch';
const TO_FAR_ROW = 'from a search result to its far row';
const BASELINES: Record<string, string> = {
  'scrolling, longest frame': '1,000 plain lines',
  [TO_FAR_ROW]: 'to an open branch with 20 tasks',
};
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

/** Opens a project of so many top tasks, with nine others below each, on a slowed processor. */
async function openProject(browser: Browser, tops: number) {
  const tasks = numbers(tops).map((top) => ({
    title: `Task ${top}`,
    subtasks: numbers(9).map((sub) => ({ title: `Subtask ${top}.${sub}` })),
  }));
  const server = await startServer({
    people: [{ email: owner }],
    projects: [{ name: 'Stock', owner, tasks }],
  });
  const phone = await startPhone(browser, server, {
    as: owner,
    route: `/tasks/${server.ids.projects.Stock}`,
  });
  const { page } = phone;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await button('Task 1').first().tap({ trial: true });
  await page.waitForTimeout(1500);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  const figures = new Map<string, number[]>();
  const note = (name: string, figure: number) => figures.set(name, [...(figures.get(name) ?? []), figure]);
  return {
    phone,
    page,
    button,
    finger: fingerOf(session),
    figures,
    note,
    frames: async (name: string, work: () => Promise<unknown>) =>
      note(`${name}, longest frame`, await longestFrame(page, work)),
    close: () => phone.close().then(server.stop),
  };
}

type Project = Awaited<ReturnType<typeof openProject>>;

async function press({ page, button, finger, note, frames }: Project, round: number) {
  const open = () => finger.aimAt(button('Expand subtasks').first());
  const close = () => finger.aimAt(button('Collapse subtasks').first());
  await frames('opening a branch', await open());
  await frames('closing it', await close());
  note(TO_BRANCH, await timeUntilRow(page, 'Subtask', await open()));
  await (await close())();
  await page.getByText('Subtask').first().waitFor({ state: 'hidden' });

  await button('Open task menu').nth(1).tap();
  await page.getByRole('menuitem', { name: /^Status: / }).tap();
  const option = button(round % 2 ? /In progress$/ : /To do$/);
  await option.waitFor();
  await page.waitForTimeout(600);
  await frames('taking a change', await finger.aimAt(option));
}

/** A new task makes the screen load the whole project again. The figure includes Playwright's work on it. */
async function create({ phone, page, frames }: Project, round: number) {
  await phone.tap('Add');
  await phone.tap('Task');
  await page.getByRole('textbox').fill(`New ${round}`);
  await page.waitForTimeout(1000);
  await frames('a new task and the fresh copy after it', () => page.keyboard.press('Enter'));
}

const flick = ({ finger }: Project) => finger.flick(2, 760, 160);

async function startAnew({ page, button }: Project) {
  await page.reload();
  await button('Task 1').first().tap({ trial: true });
  await page.waitForTimeout(1500);
}

async function scroll(project: Project) {
  const { phone, page, button, finger, note, frames } = project;
  await frames('scrolling', () => flick(project));
  const gaps = await framesWithGap(page, () => flick(project));
  await startAnew(project);
  await phone.tap(/^Search/);
  await phone.type('Search this note...', 'Task 95');
  await page.waitForTimeout(1000);
  const result = await finger.aimAt(button(/Task 95\b/).last());
  note(TO_FAR_ROW, await timeUntilRow(page, 'Task 95', result));
  await startAnew(project);
  return gaps;
}

/** Plain lines to scroll as a baseline, since a small project is too short for it. */
function showPlainLines() {
  const lines = document.createElement('div');
  lines.style.cssText = 'position: fixed; inset: 0; overflow: auto; background: white; z-index: 1';
  lines.innerHTML = '<p style="height: 48px; margin: 0">Task</p>'.repeat(1000);
  document.body.append(lines);
}

test('A project with 1,000 tasks on a processor four times slower', { timeout: 900_000 }, async () => {
  const browser = await launchBrowser();
  try {
    const small = await openProject(browser, 2);
    for (const round of numbers(ROUNDS)) await press(small, round);
    for (const round of numbers(ROUNDS)) await create(small, round);
    await small.page.evaluate(showPlainLines);
    for (const _ of numbers(ROUNDS)) await small.frames('scrolling', () => flick(small));
    await small.close();

    const large = await openProject(browser, 100);
    const gaps = [];
    for (const round of numbers(ROUNDS)) await press(large, round);
    for (const _ of numbers(ROUNDS)) gaps.push(await scroll(large));
    for (const round of numbers(ROUNDS)) await create(large, round);
    await large.close();

    for (const [name, times] of large.figures) {
      const time = median(times);
      const baseline = median(small.figures.get(name) ?? small.figures.get(TO_BRANCH)!);
      const baselineName = BASELINES[name] ?? 'with 20 tasks';
      console.log(
        `1,000 tasks, ${name}: ${time.toFixed(0)} ms; ${baselineName}: ${baseline.toFixed(0)} ms; ${(time / baseline).toFixed(1)} times`,
      );
    }
    console.log(`1,000 tasks, frames in which scrolling outran the rows: ${median(gaps).toFixed(0)} %`);
  } finally {
    await browser.close();
  }
});
