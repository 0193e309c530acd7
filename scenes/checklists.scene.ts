import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { placesOf } from './harness/places.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const as = 'owner@example.com';
const seed = {
  people: [{ email: as }],
  checklists: [{ fileName: 'Trip', owner: as, items: ['Tent', 'Map', 'Boots'] }],
};
const trip = (server: SceneServer) => `/checklist?id=${server.ids.checklists.Trip}`;

/** The items as they stand below one another. */
const items = async (phone: Phone, pattern: RegExp) =>
  (await placesOf(phone.page.getByText(pattern))).sort((a, b) => a.y - b.y).map(({ text }) => text);

async function stored(server: SceneServer, name: string) {
  const { body } = await (await server.signIn(as)).get('/api/checklists?access=all');
  const lists = body as unknown as { fileName: string; items: { text: string; done: boolean }[] }[];
  return lists
    .find(({ fileName }) => fileName === name)
    ?.items.map(({ text, done }) => (done ? `${text} ✓` : text));
}

scene('A list is typed, ticked, put in order and cleared', { as, seed }, async ({ phone, server }) => {
  await phone.go(trip(server));
  await phone.tap('Add a new item');
  const field = phone.page.locator('textarea:focus');
  await field.fill('Soup');
  await field.press('Enter');
  // The field stays open for the next item.
  await field.fill('Stove');
  await phone.tap('Add item');
  await phone.tap('Map');
  await phone.page.locator('textarea:focus').fill('Map of the hills');
  await phone.page.locator('textarea:focus').press('Enter');
  await expect
    .poll(() => stored(server, 'Trip'))
    .toEqual(['Tent', 'Map of the hills', 'Boots', 'Soup', 'Stove']);

  await phone.page.getByRole('checkbox').first().tap();
  const all = /^(Tent|Map of the hills|Boots|Soup|Stove)$/;
  await expect.poll(() => items(phone, all)).toEqual(['Map of the hills', 'Boots', 'Soup', 'Stove', 'Tent']);
  await phone.drag('Stove', 'Map of the hills');
  await expect.poll(() => items(phone, all)).toEqual(['Stove', 'Map of the hills', 'Boots', 'Soup', 'Tent']);

  await phone.swipe('Soup', { x: -200 });
  await phone.tap('Delete');
  await phone.sees('“Soup” will be deleted.');
  await phone.tap('Delete');
  await phone.missesText('Soup');
  await expect.poll(() => stored(server, 'Trip')).toEqual(['Stove', 'Map of the hills', 'Boots', 'Tent ✓']);
  await settle(phone.page);
  expect(phone.complaints).toEqual([]);
  await phone.restart({ route: trip(server), offline: true });
  await expect.poll(() => items(phone, all)).toEqual(['Stove', 'Map of the hills', 'Boots', 'Tent']);
});

const moving = {
  people: [{ email: as }],
  projects: [
    {
      name: 'Move',
      owner: as,
      tasks: [{ title: 'Pack', checklists: [{ fileName: 'Boxes', items: ['Books', 'Cups', 'Lamp'] }] }],
    },
  ],
};

scene('A checklist is worked on inside its task', { as, seed: moving }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects.Move}`);
  await phone.tap('Pack');
  const all = /^(Books|Cups|Lamp|Rug)$/;
  await expect.poll(() => items(phone, all)).toEqual(['Books', 'Cups', 'Lamp']);
  await settle(phone.page);
  await phone.drag('Lamp', 'Books');
  await expect.poll(() => items(phone, all)).toEqual(['Lamp', 'Books', 'Cups']);
  await phone.page.getByRole('checkbox').nth(1).tap();
  await expect.poll(() => items(phone, all)).toEqual(['Lamp', 'Cups', 'Books']);

  // Folded, it opens for a new item.
  await phone.tap('Checklist');
  await phone.missesText('Cups');
  await phone.tap('Add a subtask');
  await phone.tap('Add checklist item');
  // The field settles while the keyboard comes up.
  await phone.page.waitForTimeout(1300);
  await phone.page.locator('textarea:focus').fill('Rug');
  await phone.page.touchscreen.tap(120, 700);
  await expect.poll(() => stored(server, 'Boxes')).toEqual(['Lamp', 'Books ✓', 'Cups', 'Rug']);
  await phone.swipe('Cups', { x: -200 });
  await phone.tap('Delete');
  await phone.tap('Delete');
  await expect.poll(() => items(phone, all)).toEqual(['Lamp', 'Rug', 'Books']);

  // Ticks of others come by themselves.
  const web = await server.signIn(as);
  const id = server.ids.checklists.Boxes;
  const [lamp] = ((await web.get(`/api/checklists?id=${id}`)).body as { items: { _id: string }[] }).items;
  const tick = { done: true, revision: 1, itemRevision: 0, completionMode: 'shared' };
  await web.patch(`/api/checklists/${id}/items/${lamp?._id}/progress`, tick);
  await expect.poll(() => items(phone, all), { timeout: 9000 }).toEqual(['Rug', 'Lamp', 'Books']);
  expect(phone.complaints).toEqual([]);
});
