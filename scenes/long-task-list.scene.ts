import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { openProject } from './steps/projects.ts';

const owner = 'olivia@example.org';
const LONG = ' with a title that needs a second line on a phone, and perhaps a third one';
const tasks = Array.from({ length: 1000 }, (_, at) => ({ title: `Task ${at}${at % 3 ? '' : LONG}` }));
const seed = { people: [{ email: owner }], projects: [{ name: 'Stock', owner, tasks }] };

scene('A far task is found, and stays in the hand all the way up', { seed, as: owner }, async (stage) => {
  const { phone, server } = stage;
  const { page } = phone;
  const row = page.locator('[data-row]', { hasText: 'Task 950' });
  const top = async () => (await row.boundingBox())!.y;
  await openProject(phone, server, 'Stock');
  await phone.sees('Task 1');
  const listTop = (await page.locator('[data-row]').first().boundingBox())!.y;
  await phone.tap(/^Search/);
  await phone.type('Search this note...', 'task 950');
  await phone.tap('Task 950');
  await page.getByPlaceholder('Search this note...').waitFor({ state: 'detached' });
  // The rows above are higher than the list has estimated. Once they are drawn, the task must be on top.
  await page.locator('[data-row]', { hasText: 'Task 930' }).waitFor({ state: 'attached' });
  await expect.poll(top).toBeCloseTo(listTop, -1);

  // Imitates the browser, which scrolls a little to keep the row in its place when rows are drawn above it.
  await row.evaluate((cell) => {
    const list = cell.parentElement!.parentElement!.parentElement!;
    cell.addEventListener('touchstart', () => list.scrollBy(0, 2));
  });
  const finger = await page.context().newCDPSession(page);
  const at = { x: 26, y: listTop + 24 };
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at] });
  await expect.poll(() => row.evaluate((cell) => getComputedStyle(cell).zIndex)).toBe('10');
  await row.evaluate((cell) => {
    cell.parentElement!.parentElement!.parentElement!.scrollTop = 0;
  });
  await page.locator('[data-row]', { hasText: 'Task 16' }).first().waitFor({ state: 'attached' });
  await expect.poll(async () => (await row.getByText('Task 950').boundingBox())!.y).toBeCloseTo(at.y, -2);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await expect.poll(() => page.locator('[data-row]').first().textContent()).toContain('Task 950');
});

scene(
  'A title that is being typed stays open while the list is far away',
  { seed, as: owner },
  async (stage) => {
    const { phone, server } = stage;
    const { page } = phone;
    const rows = page.locator('[data-row]');
    await openProject(phone, server, 'Stock');
    await page.getByRole('button', { name: 'Task 2', exact: true }).dblclick();
    await phone.type('Task 2', 'Half a');
    await rows.first().evaluate((cell) => {
      cell.parentElement!.parentElement!.parentElement!.scrollTop = 20_000;
    });
    await page.getByText('Task 4', { exact: true }).waitFor({ state: 'detached' });
    await page.getByText('Task 50', { exact: true }).waitFor({ state: 'detached' });
    await expect.poll(() => rows.first().locator('input').count()).toBe(1);
    await page.keyboard.type(' thought\n');
    await phone.sees('Half a thought');
  },
);

scene('A new task is in view, unless the next is being named', { seed, as: owner }, async (stage) => {
  const { phone, server } = stage;
  await openProject(phone, server, 'Stock');
  const add = async (name: string) => {
    await phone.tap('Add');
    await phone.tap('Task');
    await phone.page.locator('input:focus').waitFor();
    await phone.page.keyboard.type(name);
  };
  const isInView = async (locator: Locator) => {
    await expect.poll(async () => (await locator.boundingBox())?.y ?? -1).toBeGreaterThan(0);
    await settle(phone.page);
    const { height } = phone.page.viewportSize()!;
    expect((await locator.boundingBox())!.y).toBeLessThan(height - 48);
  };
  await add('Count everything\n');
  await isInView(phone.page.getByText('Count everything'));

  await server.control.trouble({ method: 'POST', path: '/api/tasks', delay: 3000, times: 1 });
  const answer = phone.page.waitForResponse('**/api/tasks');
  await add('Count again\n');
  await add('Sell');
  await answer;
  await settle(phone.page);
  const field = phone.page.getByPlaceholder('New task name...');
  expect(await field.inputValue()).toBe('Sell');
  expect((await field.boundingBox())!.y).toBeGreaterThan(0);
});
