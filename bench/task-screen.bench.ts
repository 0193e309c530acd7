import { test } from 'vitest';
import { launchBrowser } from '../scenes/harness/browser.ts';
import { startPhone } from '../scenes/harness/phone.ts';
import { startServer } from '../scenes/harness/server.ts';
import type { TaskSeed } from '../server/seed/types.ts';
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

const ROUNDS = 3;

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
    const closed = page.getByRole('button', { name: 'Expand subtasks' });
    await closed.nth(2).tap({ trial: true });
    await page.waitForTimeout(1500);
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const choose = async (status: string) => {
      await page.getByRole('button', { name: 'Open task menu' }).nth(3).tap();
      await page.getByRole('button', { name: /^Status: / }).tap();
      const option = page.getByRole('button', { name: new RegExp(`${status}$`) });
      await option.waitFor();
      await page.waitForTimeout(500);
      return () => option.tap();
    };
    const scroll = (yDistance: number) =>
      session.send('Input.synthesizeScrollGesture', { x: 200, y: 500, yDistance, speed: 2000 });

    // Something plain to hold the figures against.
    const drawBoxes = () =>
      page.evaluate(() => {
        const boxes = document.createElement('div');
        boxes.innerHTML = '<div style="display:flex"><span>box</span></div>'.repeat(2000);
        document.body.append(boxes);
        boxes.getBoundingClientRect();
        boxes.remove();
      });

    const figures: Record<string, number[]> = {
      'opening a branch': [],
      'taking a change': [],
      scrolling: [],
      'for comparison, 2,000 plain boxes': [],
    };
    for (let round = 0; round < ROUNDS; round += 1) {
      figures['opening a branch']!.push(await longestWork(session, () => closed.nth(2).tap()));
      const press = await choose(round % 2 ? 'To do' : 'In progress');
      figures['taking a change']!.push(await longestWork(session, press));
      figures.scrolling!.push(await longestWork(session, () => scroll(-2500)));
      await scroll(5000);
      figures['for comparison, 2,000 plain boxes']!.push(await longestWork(session, drawBoxes));
    }
    for (const [name, times] of Object.entries(figures)) {
      console.log(`1,000 tasks, ${name}: longest work ${times.map((time) => time.toFixed(0)).join(', ')} ms`);
    }
    await phone.close();
  } finally {
    await browser.close();
    await server.stop();
  }
});
