import type { Browser } from 'playwright-core';
import { test } from 'vitest';
import { launchBrowser } from '../scenes/harness/browser.ts';
import { startPhone } from '../scenes/harness/phone.ts';
import { startServer } from '../scenes/harness/server.ts';
import { fingerOf } from './finger.ts';
import { median } from './measure.ts';
import { framesWithGap, timeUntilRow } from './page-frames.ts';
import { longestWork } from './page-work.ts';

const owner = 'olivia@example.org';
const ROUNDS = 7;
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
    stretch: async (name: string, work: () => Promise<unknown>) =>
      note(`${name}, longest stretch of work`, await longestWork(session, work)),
    close: () => phone.close().then(server.stop),
  };
}

type Project = Awaited<ReturnType<typeof openProject>>;

async function press({ page, button, finger, note, stretch }: Project, round: number) {
  const open = () => finger.aimAt(button('Expand subtasks').first());
  const close = () => finger.aimAt(button('Collapse subtasks').first());
  await stretch('opening a branch', await open());
  await stretch('closing it', await close());
  note('from the tap to the open branch', await timeUntilRow(page, 'Subtask', await open()));
  await (await close())();
  await page.getByText('Subtask').first().waitFor({ state: 'hidden' });

  await button('Open task menu').nth(1).tap();
  await button(/^Status: /).tap();
  const option = button(round % 2 ? /In progress$/ : /To do$/);
  await option.waitFor();
  await page.waitForTimeout(600);
  await stretch('taking a change', await finger.aimAt(option));
}

async function scroll({ phone, page, button, finger, note, stretch }: Project) {
  await stretch('scrolling', () => finger.flick(1, 760, 160));
  const gaps = await framesWithGap(page, () => finger.flick(2, 760, 160));
  const find = async (title: string) => {
    await phone.tap(/^Search/);
    await phone.type('Search this note...', title);
    await page.waitForTimeout(1000);
    return timeUntilRow(page, title, await finger.aimAt(button(new RegExp(`${title}\\b`)).last()));
  };
  note('from a search result to its far row', await find('Task 95'));
  await page.reload();
  await button('Task 1').first().tap({ trial: true });
  await page.waitForTimeout(1500);
  return gaps;
}

/** Something plain, for what a small project can't do. */
function drawBoxes() {
  const boxes = document.createElement('div');
  boxes.innerHTML = '<div style="display:flex"><span>box</span></div>'.repeat(2000);
  document.body.append(boxes);
  boxes.getBoundingClientRect();
  boxes.remove();
}

test('A project with 1,000 tasks on a processor four times slower', { timeout: 900_000 }, async () => {
  const browser = await launchBrowser();
  try {
    const small = await openProject(browser, 2);
    for (const round of numbers(ROUNDS)) {
      await press(small, round);
      await small.stretch('boxes', () => small.page.evaluate(drawBoxes));
    }
    await small.close();

    const large = await openProject(browser, 100);
    const gaps = [];
    for (const round of numbers(ROUNDS)) await press(large, round);
    for (const _ of numbers(ROUNDS)) gaps.push(await scroll(large));
    await large.close();

    for (const [name, times] of large.figures) {
      const same = small.figures.get(name);
      const time = median(times);
      const baseline = median(same ?? small.figures.get('boxes, longest stretch of work')!);
      const baselineName = same ? 'with 20 tasks' : '2,000 plain boxes';
      console.log(
        `1,000 tasks, ${name}: ${time.toFixed(0)} ms; ${baselineName}: ${baseline.toFixed(0)} ms; ${(time / baseline).toFixed(1)} times`,
      );
    }
    console.log(`1,000 tasks, frames in which scrolling outran the rows: ${median(gaps).toFixed(0)} %`);
  } finally {
    await browser.close();
  }
});
