import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';
import { owner as as, itemsOn, storedItems } from './steps/checklists.ts';

const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const seed = {
  people: [{ email: as }],
  checklists: [{ fileName: 'Trip', owner: as, items: ['Tent', 'Map', 'Boots'] }],
};
const trip = (server: SceneServer) => `/checklist?id=${server.ids.checklists.Trip}`;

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
    .poll(() => storedItems(server, 'Trip'))
    .toEqual(['Tent', 'Map of the hills', 'Boots', 'Soup', 'Stove']);

  await phone.tap(phone.page.getByRole('checkbox').first());
  const all = /^(Tent|Map of the hills|Boots|Soup|Stove)$/;
  await expect
    .poll(() => itemsOn(phone, all))
    .toEqual(['Map of the hills', 'Boots', 'Soup', 'Stove', 'Tent']);
  await phone.drag('Stove', 'Map of the hills');
  await expect
    .poll(() => itemsOn(phone, all))
    .toEqual(['Stove', 'Map of the hills', 'Boots', 'Soup', 'Tent']);

  await phone.swipe('Soup', { x: -200 });
  // The row still slides into its place.
  await settle(phone.page);
  await phone.tap('Delete');
  await phone.sees('“Soup” will be deleted.');
  const taken = phone.page.waitForResponse((answer) => /^(PUT|DELETE)$/.test(answer.request().method()));
  await phone.tap('Delete');
  await taken;
  await phone.missesText('Soup');
  await expect
    .poll(() => storedItems(server, 'Trip'))
    .toEqual(['Stove', 'Map of the hills', 'Boots', 'Tent ✓']);
  await settle(phone.page);
  expect(phone.faults()).toEqual([]);
  await phone.restart({ route: trip(server), offline: true });
  await expect.poll(() => itemsOn(phone, all)).toEqual(['Stove', 'Map of the hills', 'Boots', 'Tent']);
});

scene(
  'A glance at another app cuts no item in two, and no field that was only opened undoes a new name',
  { as, seed, route: '/checklists' },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    const id = server.ids.checklists.Trip;
    await phone.tap('Trip');
    await phone.tap('Add a new item');
    await phone.page.locator('textarea:focus').fill('Call 0123');
    await phone.leaveApp();
    await phone.page.waitForTimeout(1000);
    await phone.returnToApp();
    await phone.page.locator('textarea:focus').press('End');
    await phone.page.keyboard.type('456');
    await phone.tap('Edit checklist name');
    await web.put('/api/checklists', { id, fileName: 'Journey' });
    await phone.leaveApp();
    await phone.returnToApp();
    await expect.poll(() => phone.page.locator('input:focus').inputValue()).toBe('Journey');
    await phone.goBack();
    await phone.sees('Journey');
    const items = ['Tent', 'Map', 'Boots', 'Call 0123456'];
    await expect.poll(() => storedItems(server, 'Journey')).toEqual(items);
    await phone.tap('Journey');
    await phone.sees('Call 0123456');
    await phone.sees('Add a new item');
  },
);

const mostlyTicked = (fileName: string, count: number) => ({
  fileName,
  owner: as,
  items: ['Milk', ...Array.from({ length: count }, (_, place) => ({ text: `Old ${place}`, doneBy: [as] }))],
});

scene(
  'In a list full of ticked items, a new one stays in view above the keyboard',
  {
    as,
    seed: { people: [{ email: as }], checklists: [mostlyTicked('Groceries', 20), mostlyTicked('Party', 10)] },
  },
  async ({ phone, server }) => {
    for (const list of ['Groceries', 'Party']) {
      await phone.page.setViewportSize({ width: 390, height: 844 });
      await phone.go(`/checklist?id=${server.ids.checklists[list]}`);
      await phone.tap('Add a new item');
      await phone.page.setViewportSize({ width: 390, height: 520 });
      await phone.page.locator('textarea:focus').fill('Butter');
      await phone.page.locator('textarea:focus').press('Enter');
      await phone.sees('Butter');
      await settle(phone.page);
      const box = await phone.page.getByText('Butter', { exact: true }).boundingBox();
      expect(box?.y).toBeGreaterThan(0);
      expect(await phone.page.locator('textarea:focus').count()).toBe(1);
    }
  },
);

scene(
  'A new item stays ticked though the list is read meanwhile',
  { as, seed },
  async ({ phone, server }) => {
    const { trouble } = server.control;
    await phone.go(trip(server));
    await phone.tap('Add a new item');
    const field = phone.page.locator('textarea:focus');
    await settle(phone.page);
    await trouble({ path: `/api/checklists/${server.ids.checklists.Trip}/detail`, delay: 700 });
    await trouble({ path: '/api/checklists', method: 'PUT', delay: 400 });
    await trouble({ path: '/api/checklists/*/items/*/progress', delay: 2000 });
    await phone.leaveApp();
    await phone.returnToApp();
    await field.fill('Stove');
    await field.press('Enter');
    await phone.page.getByRole('checkbox').last().tap();
    await expect.poll(() => storedItems(server, 'Trip')).toContain('Stove ✓');
    await phone.wait(1500);
    expect(await phone.page.getByRole('checkbox', { checked: true }).count()).toBe(1);
  },
);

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
  await expect.poll(() => storedItems(server, 'Shopping')).toEqual(['Oat milk', 'Bread']);
  const { body } = await (await server.signIn(as)).get('/api/checklists?access=all');
  expect(body).toHaveLength(2);
});

scene(
  'What is archived in a list no longer counts, and can be restored',
  { as, seed },
  async ({ phone, server }) => {
    await phone.go('/calendar');
    await phone.sees(/^0\/3 completed/);
    await phone.go(trip(server));
    await phone.tap(phone.page.getByLabel('Item actions').first());
    await phone.tap('Archive');
    await phone.missesText('Tent');
    await phone.go('/checklists');
    await phone.sees('Boots');
    // The stored copy may show first.
    await phone.missesText('Tent');
    await phone.go('/calendar');
    await phone.sees(/^0\/2 completed/);
    await phone.go(trip(server));
    await phone.tap('Archived items (1)');
    await server.control.trouble({ method: 'PATCH', path: '/api/checklists/*/items/*', delay: 3000 });
    await phone.tap('Restore');
    // A save with what is typed meanwhile takes nothing away.
    await phone.tap('Add a new item');
    await phone.page.locator('textarea:focus').fill('Soup');
    await phone.page.locator('textarea:focus').press('Enter');
    await phone.sees('Item restored');
    await expect.poll(() => storedItems(server, 'Trip')).toHaveLength(4);
    expect(await itemsOn(phone, /^(Tent|Map|Boots|Soup)$/)).toHaveLength(4);

    // Nor does it if nobody knows whether the item was restored.
    await server.control.calm();
    await phone.tap(phone.page.getByLabel('Item actions').first());
    await phone.tap('Archive');
    // Else the trouble would meet the archiving too.
    await phone.sees('Archived items (1)');
    await server.control.trouble({ method: 'PATCH', path: '/api/checklists/*/items/*', drop: 'after' });
    await server.control.trouble({ path: '/api/checklists/*/detail', drop: 'before' });
    await phone.tap('Restore');
    await phone.sees("Couldn't save the item");
    await phone.tap('Tamam');
    await phone.tap('Add a new item');
    await phone.page.locator('textarea:focus').fill('Stove');
    await phone.page.locator('textarea:focus').press('Enter');
    await expect.poll(() => storedItems(server, 'Trip')).toContain('Stove');
    expect(await storedItems(server, 'Trip')).toHaveLength(5);
  },
);

scene(
  'The archived items of a long list unfold into view',
  {
    as,
    seed: { ...seed, checklists: [{ fileName: 'Trip', owner: as, items: [...'ABCDEFGHIJKLMNOPQRST'] }] },
  },
  async ({ phone, server }) => {
    await phone.go(trip(server));
    await phone.tap(phone.page.getByLabel('Item actions').first());
    await phone.tap('Archive');
    await phone.tap('Archived items (1)');
    const top = async (text: string) => (await phone.page.getByText(text).boundingBox())?.y ?? 0;
    await expect.poll(async () => (await top('Add a new item')) - (await top('Restore'))).toBeGreaterThan(30);
  },
);

scene(
  'Many archived items below a short list unfold where they are',
  {
    as,
    seed: {
      ...seed,
      checklists: [{ fileName: 'Trip', owner: as, items: ['Boots', ...Array(25).fill('Map')] }],
    },
  },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    const id = server.ids.checklists.Trip;
    const [, ...maps] = (await web.get(`/api/checklists?id=${id}`)).body.items;
    for (const { _id } of maps) await web.patch(`/api/checklists/${id}/items/${_id}`, { archived: true });
    await phone.go(trip(server));
    await phone.tap('Archived items (25)');
    await phone.sees('Restore');
    await phone.wait(600);
    expect((await phone.page.getByText('Archived items (25)').boundingBox())?.y).toBeGreaterThan(60);
  },
);

scene('What fails in flight mode changes nothing', { as, seed }, async ({ phone, server }) => {
  await phone.go(trip(server));
  await phone.sees('Boots');
  await settle(phone.page);
  await phone.goOffline();
  await phone.tap(phone.page.getByLabel('Item actions').first());
  await phone.tap('Archive');
  await phone.sees("Couldn't save the item");
  await phone.tap('Tamam');
  await phone.comeBack();
  // A closing alert keeps the focus to itself for a moment.
  await settle(phone.page);
  await phone.tap('Add a new item');
  await phone.page.locator('textarea:focus').fill('Soup');
  await phone.tap('Add item');
  await expect.poll(() => storedItems(server, 'Trip')).toEqual(['Tent', 'Map', 'Boots', 'Soup']);
});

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
    await expect.poll(files).toEqual([]);
  },
);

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
  'The list of a locked project stays behind the lock',
  { as, seed: shared },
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

scene(
  'A list opened by its address alone marks what others have changed, and shows nothing to a stranger',
  { as: member, seed: shared },
  async ({ phone, server, anotherPhone }) => {
    const id = server.ids.checklists.Boxes;
    await phone.go(`/checklist?id=${id}`);
    await phone.sees('Books');
    // What changes before this visit is noted counts as seen.
    await expect.poll(server.log).toContain('POST /api/me/resource-views');
    const colleague = await server.signIn(as);
    const [books] = (await colleague.get(`/api/checklists?id=${id}`)).body.items as unknown as object[];
    const items = [{ ...books, text: 'Heavy books' }];
    await colleague.put('/api/checklists', { id, items });
    await phone.go(`/checklist?id=${id}`);
    await phone.sees('Heavy books');
    const weight = () =>
      phone.page.getByText('Heavy books').evaluate((text) => Number(getComputedStyle(text).fontWeight));
    await expect.poll(weight).toBeGreaterThan(500);

    const stranger = await anotherPhone({ as, route: `/checklist?id=${server.ids.checklists.Mine}` });
    await stranger.sees('You do not have the right to do this.');
    expect(await stranger.page.getByText('New checklist').count()).toBe(0);
  },
);

scene(
  'What was ticked on its own screen is ticked in the list, without a connection too',
  { as, seed },
  async ({ phone, server }) => {
    const id = server.ids.checklists.Trip;
    const { body } = await (await server.signIn(as)).get(`/api/checklists?id=${id}`);
    const [tent] = body.items as unknown as { _id: string }[];
    await phone.go(`/checklist-item/${id}/${tent?._id}`);
    await phone.sees('Tent');
    await settle(phone.page);
    await phone.tap(phone.page.getByRole('checkbox').first());
    await expect.poll(() => storedItems(server, 'Trip')).toContain('Tent ✓');
    await settle(phone.page);
    await phone.restart({ route: trip(server), offline: true });
    await expect.poll(() => itemsOn(phone, /^(Tent|Map|Boots)$/)).toEqual(['Map', 'Boots', 'Tent']);
  },
);

scene(
  'An old text never replaces a newer one of somebody else',
  { as, seed: { ...seed, people: [{ email: as }, { email: member }] } },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    const id = server.ids.checklists.Trip;
    const { body } = await web.get(`/api/checklists?id=${id}`);
    const [tent, map] = body.items as unknown as { _id: string }[];
    const reword = (item: typeof tent, text: string) =>
      web.patch(`/api/checklists/${id}/items/${item?._id}`, { text });
    const field = phone.page.locator('textarea:focus');

    await phone.go(trip(server));
    await phone.sees('Tent');
    await settle(phone.page);
    await reword(tent, 'Small tent');
    await phone.tap('Tent');
    // Nothing was typed yet: the field shows the newer text, and leaving it saves nothing.
    await expect.poll(() => field.inputValue()).toBe('Small tent');
    await field.press('Enter');
    await phone.tap('Map');
    await field.fill('Map of the hills');
    await reword(map, 'Map of the town');
    await field.press('Enter');
    await phone.sees('Map of the town');
    expect(await storedItems(server, 'Trip')).toEqual(['Small tent', 'Map of the town', 'Boots']);
    // What is being typed stays, even if the item is deleted meanwhile.
    await phone.tap('Boots');
    await field.fill('Warm boots');
    const { items } = (await web.get(`/api/checklists?id=${id}`)).body as { items?: object[] };
    await web.put('/api/checklists', { id, items: items?.slice(0, 2) });
    await phone.goOffline();
    await phone.comeBack();
    await expect
      .poll(() => storedItems(server, 'Trip'))
      .toEqual(['Small tent', 'Map of the town', 'Warm boots']);

    // The same on the item's own screen, where a text can be typed without a connection too.
    await phone.go(`/checklist-item/${id}/${tent?._id}`);
    await phone.sees('Small tent');
    await reword(tent, 'Red tent');
    await phone.tap('Small tent');
    await expect.poll(() => field.inputValue()).toBe('Red tent');
    await phone.tap('Cancel');
    await phone.goOffline();
    await phone.tap('Red tent');
    await field.fill('Blue tent');
    await phone.tap('Save');
    await phone.sees('Blue tent');
    await phone.comeBack();
    await expect.poll(() => storedItems(server, 'Trip')).toContain('Blue tent');
  },
);

scene(
  'Whoever sees only one item is asked before its newer text is replaced',
  {
    as: member,
    seed: { ...seed, people: [{ email: as }, { email: member }] },
  },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    const id = server.ids.checklists.Trip;
    const { body } = await web.get(`/api/checklists?id=${id}`);
    const [tent] = body.items as unknown as { _id: string }[];
    const path = `/api/checklists/${id}/items/${tent?._id}`;
    await web.patch(path, { assignees: [{ userId: server.ids.people[member], actions: ['edit'] }] });

    await phone.go(`/checklist-item/${id}/${tent?._id}`);
    await phone.tap('Tent');
    await phone.page.locator('textarea:focus').fill('Big tent');
    await web.patch(path, { text: 'Small tent' });
    await phone.tap('Save');
    await phone.sees('Somebody else has changed this item to “Small tent”.');
    expect(await storedItems(server, 'Trip')).toContain('Small tent');
    await phone.tap(phone.page.getByRole('button', { name: 'Save' }).last());
    await expect.poll(() => storedItems(server, 'Trip')).toContain('Big tent');
    await expect.poll(() => phone.page.locator('textarea').count()).toBe(0);
  },
);

scene('What is still being typed into a list is shared and deleted with it', { as, seed }, async (stage) => {
  const { phone, server } = stage;
  await phone.go('/checklists');
  await phone.tap('Trip');
  await phone.tap('Add a new item');
  await phone.type('Add a new item', 'Lamp');
  await phone.tap('Open checklist actions');
  await expect.poll(() => storedItems(server, 'Trip')).toContain('Lamp');
  await phone.tap('Delete');
  await phone.tap('Delete');
  await phone.sees('Checklist deleted');
  const { body } = await (await server.signIn(as)).get('/api/me/storage?scope=trash');
  expect(JSON.stringify(body.checklists)).toContain('"Lamp"');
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
