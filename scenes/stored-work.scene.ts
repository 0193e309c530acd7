import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { password, type SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const as = 'owner@example.com';
const people = [{ email: as, fullName: 'Olivia Hart', password }];
const bulkPath = '/api/resources/bulk';

const bulkCalls = async ({ control }: SceneServer) =>
  (await control.requests()).requests
    .filter(({ path }) => path === bulkPath)
    .map(({ body }) => JSON.parse(body).operations as { resourceType: string; id: string; action: string }[]);

const trashCount = async (server: SceneServer) => {
  const answer = await (await server.signIn(as)).get('/api/me/storage?scope=trash');
  return { notes: answer.body.notes.length, checklists: answer.body.checklists.length };
};

async function select(phone: Phone, [first = '', ...others]: string[]) {
  await settle(phone.page);
  await phone.hold(first);
  for (const name of others) await phone.tap(name);
}

const archived: Seed = {
  people,
  notes: ['Rye', 'Wheat'].map((title) => ({ title, owner: as, isArchived: true })),
  projects: [
    {
      name: 'Shop',
      owner: as,
      tasks: ['Paint', 'Sweep', 'Measure'].map((title) => ({ title, isArchived: true })),
    },
  ],
};

scene(
  'Archived notes and tasks are thrown away together, each in its way',
  { as, seed: archived, route: '/archive' },
  async ({ phone, server }) => {
    await select(phone, ['Rye', 'Paint', 'Wheat', 'Sweep', 'Measure']);
    await phone.sees('5 · Archive');
    await phone.tap('Move selected items to trash');
    await phone.sees(/Move 5 items to the trash\? .*3 tasks and their subtasks will be permanently deleted/);
    await phone.tap('Move to Trash');
    await phone.sees('No archived content.');
    const calls = await bulkCalls(server);
    expect(
      calls.map((operations) =>
        operations.map(({ resourceType, action }) => `${action} ${resourceType}`).sort(),
      ),
    ).toEqual([['delete task', 'delete task', 'delete task', 'trash note', 'trash note']]);
  },
);

const full: Seed = {
  people,
  notes: Array.from({ length: 249 }, (_, index) => ({ title: `Note ${index}`, owner: as, isTrashed: true })),
  checklists: [{ fileName: 'Shopping', owner: as, isTrashed: true, updatedAt: '2020-01-01T10:00:00.000Z' }],
};

scene(
  'A trash that is emptied in parts keeps what the server refused to delete',
  { as, seed: full, route: '/trash' },
  async ({ phone, server }) => {
    await server.control.trouble({ path: bulkPath, times: 1 });
    const { id } = await server.control.trouble({ path: bulkPath, status: 503 });
    await phone.tap('Tümünü sil');
    await phone.sees('250 içerik kalıcı olarak silinecek. Bu işlem geri alınamaz.');
    await server.control.trouble({ path: '/api/me/storage', times: 1, delay: 1000 });
    let isListRight = false;
    phone.page.waitForResponse('**/api/me/storage?*').then(() => {
      isListRight = true;
    });
    await phone.tap('Tümünü Sil');
    await phone.sees('Toplu işlem tamamlanamadı');
    expect(isListRight).toBe(true);
    expect((await bulkCalls(server)).map(({ length }) => length)).toEqual([100, 100]);
    expect(await trashCount(server)).toEqual({ notes: 149, checklists: 1 });

    await server.control.calm(id);
    await phone.tap('Tamam');
    await phone.tap('All');
    await phone.tap('Notes');
    await phone.tap('Tümünü sil');
    await phone.sees(/^149 içerik/);
    await phone.tap('Tümünü Sil');
    await phone.sees('Trash is empty.');
    expect(await trashCount(server)).toEqual({ notes: 0, checklists: 1 });
    await phone.tap('All');
    await phone.tap(phone.page.getByRole('menuitem', { name: 'All' }));
    await phone.sees('Shopping');
  },
);

const linked: Seed = {
  people,
  projects: [
    {
      name: 'Shop',
      owner: as,
      tasks: [{ title: 'Paint', notes: [{ title: 'Colours' }, { title: 'Old colours', isTrashed: true }] }],
    },
  ],
};

scene(
  'A note stays in the trash while its task holds another',
  { as, seed: linked, route: '/trash' },
  async ({ phone }) => {
    await phone.sees('Old colours');
    await phone.tap('Kart seçenekleri');
    await phone.tap('Geri al');
    await phone.sees('Content limit reached');
    await phone.sees('This task or project section already has an active note.');
    await phone.sees('Old colours');
  },
);

const projects: Seed = {
  people,
  projects: [
    { name: 'Shop', owner: as },
    { name: 'Garden', owner: as },
    { name: 'Broken plan', owner: as, isTrashed: true },
  ],
};

scene(
  'What can not be archived comes back to the active projects, and to no other list',
  { as, seed: projects, route: '/project-notes' },
  async ({ phone, server }) => {
    await server.control.trouble({ path: bulkPath, status: 503, delay: 1500 });
    await select(phone, ['Shop']);
    await phone.tap('Archive selected');
    await phone.tap('Archive');
    await phone.missesText('Shop');
    await phone.tap('Show project notes in trash');
    await phone.sees('Broken plan');
    await phone.sees('Action failed');
    await phone.tap('Tamam');
    expect(await phone.page.getByText('Shop').filter({ visible: true }).count()).toBe(0);
    await phone.tap('Show all active project notes');
    await phone.sees('Shop');
    await phone.sees('Garden');
  },
);

scene(
  'Archived without a connection, a project lies in the archive',
  { as, seed: projects },
  async (stage) => {
    const { phone, server } = stage;
    await phone.go(`/tasks/${server.ids.projects.Shop}`);
    await phone.tap('Open project information');
    await phone.goOffline();
    await phone.tap(/^Archive/);
    await phone.tap('Archive');
    await phone.page.waitForURL('**/home');
    await phone.restart({ offline: true, route: '/archive' });
    await phone.sees('Shop');
  },
);
