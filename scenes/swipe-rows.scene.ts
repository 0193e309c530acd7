import { expect } from 'vitest';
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
