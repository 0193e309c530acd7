import { expect } from 'vitest';
import { fingers } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { placesOf } from './harness/places.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const as = 'owner@example.com';
const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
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
  // The row still slides into its place.
  await settle(phone.page);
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
  // Taken up and moved sideways, a row stays where it is.
  const cups = (await phone.page.getByText('Cups', { exact: true }).boundingBox())!;
  const y = cups.y + cups.height / 2;
  const sideways = [150, 130, 110, 90].map((x, step) => ({ at: [{ x, y }], rest: step ? 30 : 700 }));
  await fingers(phone.page, sideways);
  await phone.swipe('Cups', { x: -200 });
  await settle(phone.page);
  await phone.tap('Delete');
  await phone.sees('Delete item?');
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

scene('A new list keeps all that is typed while it is made', { as, seed }, async ({ phone, server }) => {
  await phone.go('/checklists');
  await phone.tap('Create new content');
  await phone.sees('New checklist');
  await server.control.trouble({ path: '/api/checklists', delay: 2000 });
  await phone.tap('Edit checklist name');
  await phone.type('Edit checklist name', 'Shopping');
  await phone.tap('Save title');
  await phone.tap('Add a new item');
  const field = phone.page.locator('textarea:focus');
  for (const text of ['Milk', 'Bread']) {
    await field.fill(text);
    await field.press('Enter');
  }
  await phone.tap('Milk');
  await phone.page.locator('textarea:focus').fill('Oat milk');
  await phone.page.locator('textarea:focus').press('Enter');
  await expect.poll(() => stored(server, 'Shopping'), { timeout: 12_000 }).toEqual(['Oat milk', 'Bread']);
  const { body } = await (await server.signIn(as)).get('/api/checklists?access=all');
  expect(body).toHaveLength(2);
});

scene('What fails in flight mode changes nothing', { as, seed }, async ({ phone, server }) => {
  await phone.go(trip(server));
  await phone.sees('Boots');
  await settle(phone.page);
  await phone.goOffline();
  await phone.page.getByLabel('Item actions').first().tap();
  await phone.tap('Archive');
  await phone.sees("Couldn't save the item");
  await phone.tap('Tamam');
  await phone.comeBack();
  // A closing alert keeps the focus to itself for a moment.
  await settle(phone.page);
  await phone.tap('Add a new item');
  await phone.page.locator('textarea:focus').fill('Soup');
  await phone.tap('Add item');
  await expect.poll(() => stored(server, 'Trip')).toEqual(['Tent', 'Map', 'Boots', 'Soup']);
});

scene(
  'Ticked in a task, dated items are all there offline',
  { as, seed: moving },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    const id = server.ids.checklists.Boxes;
    const { body } = await web.get(`/api/checklists?id=${id}`);
    for (const { _id } of (body as { items: { _id: string }[] }).items) {
      await web.patch(`/api/checklists/${id}/items/${_id}`, { dueDate: '2031-03-09T12:00:00.000Z' });
    }
    const route = `/tasks/${server.ids.projects.Move}`;
    await phone.go(route);
    await phone.tap('Pack');
    await phone.sees('Lamp');
    await phone.page.getByRole('checkbox').first().tap();
    await phone.sees('Books');
    await settle(phone.page);
    await phone.restart({ route, offline: true });
    await phone.tap('Pack');
    await expect.poll(() => items(phone, /^(Books|Cups|Lamp)$/)).toEqual(['Cups', 'Lamp', 'Books']);
    expect(await phone.page.getByText('Mar 9').filter({ visible: true }).count()).toBe(3);
  },
);

scene(
  'A photo is added, and gone after the next start once it is removed, its file too',
  { as, seed },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    const id = server.ids.checklists.Trip;
    const files = async () => (await web.get(`/api/files?checklistId=${id}`)).body;

    await phone.go(trip(server));
    await phone.tap('Tent');
    const chooser = phone.page.waitForEvent('filechooser');
    await phone.tap('Add photo to item');
    const photo = { name: 'tent.png', mimeType: 'image/png', buffer: Buffer.from(PIXEL, 'base64') };
    await (await chooser).setFiles(photo);
    await phone.tap('Add');
    await phone.sees('Photo added to item');
    expect(await files()).toHaveLength(1);

    await phone.tap('Remove photo');
    await phone.tap('Delete');
    await phone.sees('Photo deleted');
    await phone.restart({ route: trip(server) });
    await phone.sees('Tent');
    await settle(phone.page);
    expect(await phone.page.getByLabel('Remove photo').count()).toBe(0);
    await expect.poll(files, { timeout: 12_000 }).toEqual([]);
  },
);

scene(
  'The list of a locked project stays behind the lock',
  { as, seed: moving },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    await web.put('/api/me/project-lock/pin', { pin: '1234' });
    await web.put(`/api/me/project-lock/projects/${server.ids.projects.Move}`, { locked: true });
    const id = server.ids.checklists.Boxes;
    const { body } = await web.get(`/api/checklists?id=${id}`);
    const [books] = (body as { items: { _id: string }[] }).items;
    for (const route of [`/checklist?id=${id}`, `/checklist-item/${id}/${books?._id}`]) {
      await phone.go(route);
      await settle(phone.page);
      expect(await phone.page.getByText('Books').count()).toBe(0);
    }
    await phone.go('/checklists');
    await phone.tap('Search');
    await phone.type('Search checklists...', 'Bo');
    await settle(phone.page);
    expect(await phone.page.getByText('Boxes').count()).toBe(0);
  },
);

const bare = {
  people: [{ email: as }],
  projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Paint' }] }],
};

const member = 'member@example.com';
const shared = {
  people: [{ email: as }, { email: member }],
  projects: [
    {
      name: 'Move',
      owner: as,
      requireTaskApproval: true,
      tasks: [{ title: 'Pack', checklists: [{ fileName: 'Boxes', assignees: [member], items: ['Books'] }] }],
    },
  ],
  checklists: [{ fileName: 'Mine', owner: member, items: ['Shoes'] }],
};

scene(
  'Who got one list of a project keeps all that is stored',
  { as: member, seed: shared },
  async (stage) => {
    const { phone, server } = stage;
    await phone.go('/checklists');
    await phone.sees('Mine');
    await phone.go(`/checklist?id=${server.ids.checklists.Boxes}`);
    await phone.sees('Books');
    await settle(phone.page);
    await phone.restart({ route: '/checklists', offline: true });
    await phone.sees('Mine');
    await phone.sees('Boxes');
  },
);

scene('Items are typed into a new list of a task before it is made', { as, seed: bare }, async (stage) => {
  const { phone, server } = stage;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Paint');
  await settle(phone.page);
  await server.control.trouble({ path: '/api/checklists', method: 'POST', delay: 2500 });
  await phone.tap('Add a subtask');
  await phone.tap('Checklist');
  // The field settles while the keyboard comes up.
  await phone.page.waitForTimeout(1300);
  const field = phone.page.locator('textarea:focus');
  for (const text of ['Brush', 'Tape']) {
    await field.fill(text);
    await field.press('Enter');
  }
  await expect.poll(() => stored(server, 'Checklist'), { timeout: 12_000 }).toEqual(['Brush', 'Tape']);
  await phone.sees('Tape');
  expect(phone.complaints).toEqual([]);
});

scene('A refused new list of a task keeps what was typed into it', { as, seed: bare }, async (stage) => {
  const { phone, server } = stage;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Paint');
  await settle(phone.page);
  const refusal = { path: '/api/checklists', method: 'POST', delay: 4000, status: 500, times: 1 };
  await server.control.trouble(refusal);
  await phone.tap('Add a subtask');
  await phone.tap('Checklist');
  // The field settles while the keyboard comes up.
  await phone.page.waitForTimeout(1300);
  const field = phone.page.locator('textarea:focus');
  await field.fill('Brush');
  await field.press('Enter');
  // Still being typed when the refusal comes.
  await field.fill('Tape');
  await expect.poll(() => stored(server, 'Checklist'), { timeout: 15_000 }).toEqual(['Brush']);
  await field.press('Enter');
  await expect.poll(() => stored(server, 'Checklist')).toEqual(['Brush', 'Tape']);
});

scene('Two people begin a checklist on one task', { as, seed: bare }, async ({ phone, server }) => {
  const projectId = server.ids.projects.Shop;
  await phone.go(`/tasks/${projectId}`);
  await phone.sees('Paint');
  await settle(phone.page);
  await server.control.trouble({ path: '/api/checklists', method: 'POST', delay: 4000, times: 1 });
  await phone.tap('Add a subtask');
  await phone.tap('Checklist');
  // The field settles while the keyboard comes up.
  await phone.page.waitForTimeout(1300);
  const field = phone.page.locator('textarea:focus');
  const web = await server.signIn(as);
  const theirs = { fileName: 'Theirs', items: [{ text: 'Tape' }], projectId, taskId: server.ids.tasks.Paint };
  const { workspaceId } = (await web.get(`/api/projects?id=${projectId}`)).body;
  expect((await web.post('/api/checklists', { ...theirs, workspaceId })).status).toBeLessThan(300);
  await field.fill('Brush');
  await field.press('Enter');
  await expect.poll(() => stored(server, 'Theirs'), { timeout: 12_000 }).toEqual(['Tape', 'Brush']);
  await phone.sees('Tape');
  await phone.sees('Brush');
});

scene('A list thrown away in flight mode waits in the trash', { as, seed }, async ({ phone }) => {
  await phone.go('/checklists');
  await phone.tap('Trip');
  await phone.sees('Boots');
  await settle(phone.page);
  await phone.goOffline();
  await phone.tap('Open checklist actions');
  await phone.tap('Delete');
  await phone.tap('Delete');
  await phone.sees('Checklist deleted');
  await phone.tap('Show checklists in trash');
  await phone.sees('Trip');
  await phone.tap('Show all active checklists');
  await phone.missesText('Trip');
});

const long = {
  people: [{ email: as }],
  projects: [
    {
      name: 'Move',
      owner: as,
      tasks: [
        {
          title: 'Pack',
          checklists: [{ fileName: 'Boxes', items: Array.from({ length: 40 }, (_, at) => `Box ${at + 1}`) }],
        },
        { title: 'Clean' },
      ],
    },
  ],
};

scene('The page scrolls along while an item is carried in its task', { as, seed: long }, async (stage) => {
  const { phone, server } = stage;
  await phone.go(`/tasks/${server.ids.projects.Move}`);
  await phone.tap('Pack');
  await phone.sees('Box 2');
  await settle(phone.page);
  const box = (await phone.page.getByText('Box 2', { exact: true }).boundingBox())!;
  const x = box.x + 10;
  await fingers(phone.page, [
    { at: [{ x, y: box.y + 10 }], rest: 700 },
    { at: [{ x, y: 500 }] },
    { at: [{ x, y: 790 }], rest: 2500 },
    { at: [{ x, y: 400 }] },
  ]);
  const places = async () => (await stored(server, 'Boxes'))?.indexOf('Box 2');
  await expect.poll(places, { timeout: 8000 }).toBeGreaterThan(20);
});
