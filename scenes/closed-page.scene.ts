import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';
import { text } from './steps/notes.ts';

const as = 'owner@example.com';
const seed: Seed = {
  people: [{ email: as, fullName: 'Olivia' }],
  notes: [{ title: 'Plan', owner: as, richContent: '<p>Start</p>' }],
  checklists: [{ fileName: 'Trip', owner: as, items: ['Tent'] }],
  projects: [{ name: 'Menu', owner: as, tasks: [{ title: 'Soup' }] }],
};

type Device = Awaited<ReturnType<SceneServer['signIn']>>;
type Place = {
  path: (ids: SceneServer['ids']) => string;
  /** Writes twice: the second time while the first save is on its way. */
  write: (phone: Phone) => Promise<void>;
  stored: (device: Device, ids: SceneServer['ids']) => Promise<string>;
  expected: string;
};

async function addItems(phone: Phone, ...opening: string[]) {
  for (const name of opening) await phone.tap(name);
  await phone.page.locator('input:focus, textarea:focus').waitFor();
  for (const item of ['Milk', 'Bread', 'Eggs']) {
    await phone.page.keyboard.type(item);
    await phone.page.keyboard.press('Enter');
  }
}

const items = async (device: Device) =>
  (await device.get('/api/checklists')).body
    .map((list: { items: { text: string }[] }) => list.items.map((item) => item.text).join())
    .toSorted()
    .join(' / ');

const places: Record<string, Place> = {
  'A note': {
    path: ({ notes }) => `/blank-note?id=${notes.Plan}`,
    async write(phone) {
      await text(phone).getByText('Start').tap();
      await phone.page.keyboard.press('End');
      await phone.page.keyboard.type(' first');
      await phone.page.waitForTimeout(1100);
      await phone.page.keyboard.type(' last');
    },
    stored: async (device, { notes }) =>
      (await device.get(`/api/notes?id=${notes.Plan}`)).body.richContent.replace(/<.*?>/g, ''),
    expected: 'Start first last',
  },
  'A new note': {
    path: () => '/notes',
    async write(phone) {
      await phone.tap('Create new content');
      await text(phone).tap();
      await phone.page.keyboard.type('first');
      await phone.page.waitForTimeout(1100);
      await phone.page.keyboard.type(' last');
    },
    stored: async (device) =>
      (await device.get('/api/notes')).body
        .map((note: Record<string, string>) => note.richContent)
        .toSorted()
        .join()
        .replace(/<.*?>/g, ''),
    expected: 'Start,first last',
  },
  'A list': {
    path: ({ checklists }) => `/checklist?id=${checklists.Trip}`,
    write: (phone) => addItems(phone, 'Add a new item'),
    stored: items,
    expected: 'Tent,Milk,Bread,Eggs',
  },
  'A new list': {
    path: () => '/checklists',
    write: (phone) => addItems(phone, 'Create new content', 'Add a new item'),
    stored: items,
    expected: 'Milk,Bread,Eggs / Tent',
  },
  'A ticked list': {
    path: ({ checklists }) => `/checklist?id=${checklists.Trip}`,
    write: (phone) => phone.tap(phone.page.getByRole('checkbox')),
    stored: async (device, { checklists }) =>
      String((await device.get(`/api/checklists?id=${checklists.Trip}`)).body.items[0].done),
    expected: 'true',
  },
  'A task’s new list': {
    path: ({ projects }) => `/tasks/${projects.Menu}`,
    write: (phone) => addItems(phone, 'Soup', 'Add a subtask', 'Checklist'),
    stored: items,
    expected: 'Milk,Bread,Eggs / Tent',
  },
};

for (const [name, { path, write, stored, expected }] of Object.entries(places)) {
  scene(
    `${name} on a slow line has all that was written before its page closes, once`,
    { as, seed },
    async (stage) => {
      const { phone, server } = stage;
      await phone.go(path(server.ids));
      await settle(phone.page);
      for (const api of ['/api/notes', '/api/checklists', '/api/checklists/*/progress'])
        await server.control.trouble({ path: api, delay: 2000 });
      await write(phone);
      await phone.page.waitForTimeout(150);
      await phone.page.goto('about:blank');
      await server.control.calm();
      await phone.restart({ route: path(server.ids) });
      await settle(phone.page);
      const device = await server.signIn(as);
      await expect.poll(() => stored(device, server.ids), { timeout: 10_000 }).toBe(expected);
      await phone.page.waitForTimeout(3000);
      expect(await stored(device, server.ids)).toBe(expected);
    },
  );
}

for (const name of ['A new note', 'A new list']) {
  scene(
    `${name} is still open after a reload, before and after the server knows it`,
    { as, seed },
    async (stage) => {
      const { phone, server } = stage;
      const { path, write, stored, expected } = places[name]!;
      const words =
        name === 'A new note' ? text(phone).getByText('first last') : phone.page.getByText('Eggs');
      await phone.go(path(server.ids));
      await settle(phone.page);
      await phone.goOffline();
      await write(phone);
      await expect.poll(() => phone.page.url()).toContain('saved=local');
      await settle(phone.page);
      await phone.page.reload();
      await words.last().waitFor();
      await phone.comeBack();
      const device = await server.signIn(as);
      await expect.poll(() => stored(device, server.ids), { timeout: 15_000 }).toBe(expected);
      await expect.poll(() => phone.page.url()).not.toContain('saved=local');
      await phone.page.reload();
      await words.last().waitFor();
      await phone.goBack();
      await expect.poll(() => new URL(phone.page.url()).pathname).toBe(path(server.ids));
    },
  );
}

for (const [name, how] of [
  ['ended by the phone', (phone: Phone) => phone.leaveApp({ endsAfter: 1000 })],
  ['closed by the browser', (phone: Phone) => phone.page.goto('about:blank')],
] as const) {
  scene(
    `A note begun in a task, and ${name}, is saved once by the next start`,
    { as, seed },
    async (stage) => {
      const { phone, server } = stage;
      const route = `/tasks/${server.ids.projects.Menu}`;
      await phone.go(route);
      for (const step of ['Soup', 'Add a subtask', 'Note']) await phone.tap(step);
      await phone.page.locator('textarea:focus').fill('Zebra');
      await how(phone);
      await phone.restart({ route: '/home' });
      const device = await server.signIn(as);
      const zebras = async () =>
        (await device.get('/api/notes')).body.filter((note: { richContent: string }) =>
          /Zebra/.test(note.richContent),
        );
      await expect.poll(zebras).toHaveLength(1);
      await phone.restart({ route });
      await phone.sees('Zebra');
      await settle(phone.page);
      expect(await phone.page.getByText('Zebra').count()).toBe(1);
      expect(await zebras()).toHaveLength(1);
    },
  );
}

scene(
  'What waits in a second tab as it is closed is sent by the first one',
  { as, seed },
  async ({ phone, server }) => {
    const address = `/blank-note?id=${server.ids.notes.Plan}`;
    const device = await server.signIn(as);
    const stored = () => places['A note']!.stored(device, server.ids);
    await phone.go(address);
    // By then this tab has the database, so the second one gets none.
    await text(phone).getByText('Start').waitFor();
    const page = await phone.page.context().newPage();
    await page.goto(address);
    await text({ page } as Phone)
      .getByText('Start')
      .waitFor();
    await settle(page);
    await server.control.trouble({ path: '/api/notes', delay: 2000 });
    await places['A note']!.write({ page } as Phone);
    await page.waitForTimeout(150);
    await page.close();
    await server.control.calm();
    await expect.poll(stored, { timeout: 15_000 }).toBe('Start first last');
  },
);
