import { expect } from 'vitest';
import { fingers, touch } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { placesOf } from './harness/places.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';

const as = 'owner@example.com';
const seed = {
  people: [{ email: as }],
  projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Paint' }, { title: 'Sweep' }] }],
};

/** The names of the rows that show their buttons, which are level with the name. */
async function openRows(phone: Phone): Promise<string[]> {
  const buttons = await placesOf(phone.page.getByRole('button', { name: 'Delete' }));
  const names = await placesOf(phone.page.getByText(/^(Paint|Sweep)$/));
  return buttons.map(({ y }) => names.find((name) => Math.abs(name.y - y) < 20)?.text ?? 'none');
}

const settledRows = (phone: Phone) => expect.poll(() => openRows(phone));

scene('One row shows its actions at a time', { as, seed }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Sweep');
  await settle(phone.page);
  await phone.swipe('Paint', { x: -200 });
  await settledRows(phone).toEqual(['Paint']);
  await phone.swipe('Sweep', { x: -200 });
  await settledRows(phone).toEqual(['Sweep']);

  await phone.swipe('Paint', { x: 150 });
  await settledRows(phone).toEqual([]);
  expect(await phone.page.getByText('Notifications').filter({ visible: true }).count()).toBe(0);
  await phone.swipe('Paint', { x: 150 });
  await phone.sees('Notifications');
});

scene('A row whose name is being changed does not swipe', { as, seed }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Sweep');
  await settle(phone.page);
  await phone.tapTwice('Paint');
  await phone.page.locator('input:focus').waitFor();
  await phone.swipe('Paint', { x: -200 });
  await settle(phone.page);
  expect(await phone.page.getByRole('button', { name: 'Delete' }).count()).toBe(0);
});

scene(
  'A row is put down if the finger went up before it was lifted',
  { as, seed },
  async ({ phone, server }) => {
    await phone.go(`/tasks/${server.ids.projects.Shop}`);
    await phone.sees('Sweep');
    await settle(phone.page);
    const { page } = phone;
    // The gesture hears of it before the long press does, as it may on a phone.
    await page.evaluate(() => {
      const goUp = ({ target, pointerId, pointerType }: PointerEvent) =>
        setTimeout(() => {
          const init = { bubbles: true, pointerId, pointerType, isPrimary: true };
          target?.dispatchEvent(new PointerEvent('pointerup', init));
        }, 50);
      addEventListener('pointerdown', goUp, { capture: true, once: true });
    });
    const name = (await page.getByText('Paint', { exact: true }).boundingBox())!;
    const marker = { x: name.x - 20, y: name.y + name.height / 2 };
    await fingers(page, [{ at: [marker], rest: 700 }]);
    await settle(page);
    const lifted = await page
      .locator('[data-row]')
      .evaluateAll((rows) => rows.filter((row) => getComputedStyle(row).zIndex !== '0').length);
    expect(lifted).toBe(0);
  },
);

scene(
  'However often rows are dragged, the page stays in the hand',
  { as, seed },
  async ({ phone, server }) => {
    await phone.go(`/tasks/${server.ids.projects.Shop}`);
    await phone.sees('Sweep');
    await settle(phone.page);
    const marker = phone.page.locator('[data-row]').first().getByRole('button').first();
    // A gesture that stayed active after a drag left the later ones to the sidebar, too.
    for (let drags = 0; drags < 4; drags += 1) {
      await touch(phone.page, marker, { by: { x: 150 }, hold: true });
      await settle(phone.page);
      expect(await phone.page.getByText('Notifications').filter({ visible: true }).count()).toBe(0);
    }
  },
);

scene('Selecting the text of a new note swipes no row', { as, seed, mouse: true }, async (stage) => {
  const { phone, server } = stage;
  const { mouse, keyboard } = phone.page;
  await phone.page.goto(`/tasks/${server.ids.projects.Shop}`);
  await phone.page.getByLabel('Add a subtask').first().click();
  await phone.page.getByText('Note', { exact: true }).click();
  const field = phone.page.locator('textarea:focus');
  await field.waitFor();
  await keyboard.type('Two coats of grey, then a blue line');
  await settle(phone.page);
  const box = (await field.boundingBox())!;
  await mouse.move(box.x + 230, box.y + 20);
  await mouse.down();
  await mouse.move(box.x + 2, box.y + 20, { steps: 12 });
  await mouse.up();
  await settle(phone.page);
  expect(await phone.page.evaluate(() => getSelection()?.toString())).toMatch(/^Two coats/);
  expect(await phone.page.getByRole('button', { name: 'Delete' }).count()).toBe(0);
});
