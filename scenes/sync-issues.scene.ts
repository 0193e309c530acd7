import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { text } from './steps/notes.ts';

const owner = 'olivia@example.org';
const tasks = [{ title: 'Soup' }, { title: 'Tart' }, { title: 'Bread' }];
const seed = { people: [{ email: owner }], projects: [{ name: 'Menu', owner, tasks }] };

async function openMenuAndGoOffline(phone: Phone, server: SceneServer) {
  await phone.go(`/tasks/${server.ids.projects.Menu}`);
  await phone.page.getByText('Soup', { exact: true }).tap({ trial: true });
  await phone.goOffline();
}

async function rename(phone: Phone, title: string, next: string) {
  const field = phone.page.locator('input:focus');
  await phone.tapTwice(title);
  await field.fill(next);
  await field.press('Enter');
  await phone.sees(next);
}

/** Presses a button on the card of a record, and answers the question that follows. */
async function choose(phone: Phone, title: string, choice: string, answer: 'accept' | 'dismiss' = 'accept') {
  phone.page.once('dialog', (dialog) => dialog[answer]());
  await phone.tap(
    phone.page.getByText(`${title} — Çakışma`).locator('..').getByRole('button', { name: choice }),
  );
}

scene('Refused changes are told, and settled in each way', { seed, as: owner }, async ({ phone, server }) => {
  const { projects, tasks: ids } = server.ids;
  await openMenuAndGoOffline(phone, server);
  await phone.tap('Add');
  await phone.tap('Note');
  await phone.page.locator('textarea:focus').fill('Ask about the door');
  // A field that has only just opened takes the focus back.
  const leaveField = async () => {
    await phone.page.touchscreen.tap(120, 700);
    return phone.page.getByText('Menu Note').isVisible();
  };
  await expect.poll(leaveField, { interval: 400 }).toBe(true);
  await rename(phone, 'Soup', 'Stew');
  await rename(phone, 'Tart', 'Pie');
  await rename(phone, 'Bread', 'Buns');

  const tablet = await server.signIn(owner);
  await tablet.put('/api/tasks', { id: ids.Soup, title: 'Broth' });
  await tablet.put('/api/tasks', { id: ids.Tart, title: 'Cake' });
  await tablet.put('/api/tasks', { id: ids.Bread, priority: 'high' });
  const { workspaceId } = (await tablet.get(`/api/projects/${projects.Menu}`)).body;
  await tablet.post('/api/notes', { title: 'Prices', workspaceId, projectId: projects.Menu });
  await phone.comeBack();
  await phone.sees('Çakışmalar (4)');
  await phone.tap('Çakışmalar (4)');
  await phone.sees('Bekleyen ve hatalı işlemler (4)');

  await choose(phone, 'Stew', 'Yerel sürüm', 'dismiss');
  // The choice counts although the reading after it fails.
  await server.control.trouble({ path: '/api/me/app-data', status: 500 });
  await choose(phone, 'Stew', 'Sunucu sürümü');
  await phone.sees('Çakışmalar (3)');
  await server.control.calm();
  await choose(phone, 'Pie', 'Yerel sürüm');
  await choose(phone, 'Buns', 'Güvenli birleştir');
  await choose(phone, 'Menu Note', 'Yerel kopyayı koru');
  await phone.sees('Çözüm bekleyen çakışma yok.');
  await phone.sees('Bekleyen ve hatalı işlemler (0)');

  const read = async (path: string) => (await tablet.get(path)).body;
  expect(
    await Promise.all([ids.Soup, ids.Tart, ids.Bread].map((id) => read(`/api/tasks/${id}`))),
  ).toMatchObject([{ title: 'Broth' }, { title: 'Pie' }, { title: 'Buns', priority: 'high' }]);
  expect(await read('/api/notes?access=all')).toContainEqual(
    expect.objectContaining({ title: 'Menu Note (yerel kopya)', richContent: '<p>Ask about the door</p>' }),
  );
  await phone.tap('Geri');
  for (const title of ['Broth', 'Pie', 'Buns', 'Prices']) await phone.sees(title);
});

scene(
  'A refusal that came while the app was away is told afterwards',
  { seed, as: owner },
  async ({ phone, server }) => {
    await openMenuAndGoOffline(phone, server);
    await rename(phone, 'Soup', 'Stew');
    await (await server.signIn(owner)).put('/api/tasks', { id: server.ids.tasks.Soup, title: 'Broth' });
    await phone.leaveApp();
    await phone.comeBack();
    await phone.sees('Broth');
    expect(await phone.page.getByText('Çakışmalar (1)').count()).toBe(0);
    await phone.returnToApp();
    await phone.sees('Çakışmalar (1)');
    // After a restart, the undecided conflict is shown again.
    await phone.restart();
    await phone.sees('Çakışmalar (1)');
  },
);

scene(
  'What is refused while the page of sync issues is open shows there',
  { seed, as: owner },
  async (stage) => {
    const { phone, server } = stage;
    await openMenuAndGoOffline(phone, server);
    await rename(phone, 'Soup', 'Stew');
    await (await server.signIn(owner)).put('/api/tasks', { id: server.ids.tasks.Soup, title: 'Broth' });
    await phone.go('/sync-issues');
    await phone.sees('Bekleyen ve hatalı işlemler (1)');
    await phone.sees('Çakışmalar (0)');
    await phone.comeBack();
    await phone.sees('Çakışmalar (1)');
  },
);

scene(
  'A conflict in a shut project keeps its name, and shows both versions with the PIN',
  { seed, as: owner },
  async (stage) => {
    const { phone, server } = stage;
    await openMenuAndGoOffline(phone, server);
    await rename(phone, 'Soup', 'Stew');
    const web = await server.signIn(owner);
    await web.put('/api/tasks', { id: server.ids.tasks.Soup, title: 'Broth' });
    await web.put('/api/me/project-lock/pin', { pin: '1234' });
    await web.put(`/api/me/project-lock/projects/${server.ids.projects.Menu}`, { locked: true });
    await phone.comeBack();
    await phone.sees('Çakışmalar (1)');
    await phone.restart({ route: '/sync-issues' });
    await phone.sees('Görev — Çakışma');
    expect(await phone.page.getByText(/Stew|Broth/).count()).toBe(0);
    await choose(phone, 'Görev', 'Yerel sürüm');
    await phone.sees('Enter your current PIN');
    await phone.tap('Cancel');
    await phone.tap('Enter your PIN to open');
    for (const digit of '1234')
      await phone.tap(phone.page.getByRole('button', { name: digit, exact: true }).last());
    for (const title of ['Stew', 'Broth']) await phone.sees(title);
    await choose(phone, 'Stew', 'Yerel sürüm');
    await phone.sees('Çözüm bekleyen çakışma yok.');
    await phone.sees('Bekleyen ve hatalı işlemler (0)');
    expect((await web.get(`/api/tasks/${server.ids.tasks.Soup}`)).body).toMatchObject({ title: 'Stew' });
  },
);

const helper = 'ben@example.org';

const shop: Seed = {
  people: [{ email: owner }, { email: helper }],
  checklists: [{ fileName: 'Shop', owner, items: ['Milk', 'Eggs'], shares: { [helper]: ['view', 'edit'] } }],
};

scene(
  'What was typed in a list after the right to edit it was withdrawn can be read, and kept by itself',
  { seed: shop, as: helper, route: '/checklists' },
  async ({ phone, server }) => {
    // A conflict is named after the stored copy: opened by its address, the list may not be stored yet.
    await phone.tap('Shop');
    await phone.sees('Add a new item');
    await phone.goOffline();
    await phone.tap('Add a new item');
    const field = phone.page.locator('textarea:focus');
    for (const text of ['Jam', 'Ten lemons']) {
      await field.fill(text);
      await field.press('Enter');
      await phone.sees(text);
    }
    const web = await server.signIn(owner);
    const share = `/api/resources/checklist/${server.ids.checklists.Shop}/shares/${server.ids.people[helper]}`;
    await web.delete(share);
    await phone.comeBack();
    await phone.tap('Çakışmalar (1)');
    for (const text of ['• Jam', '• Ten lemons']) await phone.sees(text);
    await phone.missesText(/Milk|Eggs/);
    await choose(phone, 'Shop', 'Yerel kopyayı koru');
    await phone.sees('Çözüm bekleyen çakışma yok.');
    await phone.sees('Bekleyen ve hatalı işlemler (0)');
    const lists = (await (await server.signIn(helper)).get('/api/checklists')).body;
    expect(lists).toMatchObject([{ items: [{ text: 'Jam' }, { text: 'Ten lemons' }] }]);
  },
);

scene(
  'An item that is being typed when the right to edit is withdrawn is kept too',
  { seed: shop, as: helper },
  async ({ phone, server }) => {
    const id = server.ids.checklists.Shop;
    await phone.go(`/checklist?id=${id}`);
    await phone.tap('Add a new item');
    const web = await server.signIn(owner);
    const shares = `/api/resources/checklist/${id}/shares`;
    await web.delete(`${shares}/${server.ids.people[helper]}`);
    await web.post(shares, { userIds: [server.ids.people[helper]], permissions: ['view'] });
    await server.control.trouble({ path: '/api/checklists', method: 'PUT', delay: 1000, times: 1 });
    const field = phone.page.locator('textarea:focus');
    await field.fill('Jam');
    await field.press('Enter');
    await field.fill('Ten lem');
    await phone.tap('Tamam');
    await phone.sees('Ten lem');
    await phone.go('/sync-issues');
    for (const text of ['• Jam', '• Ten lem']) await phone.sees(text);
  },
);

const plan: Seed = {
  people: [{ email: owner }, { email: helper }],
  notes: [
    { title: 'Plan', owner, richContent: '<p>Soup</p>', shares: { [helper]: ['view', 'edit'] } },
    { title: 'Own', owner: helper },
  ],
};

scene(
  'What was written in a note as its share was withdrawn can be read before it is given up',
  { seed: plan, as: helper, route: '/projects' },
  async ({ phone, server }) => {
    await phone.tap('Plan');
    await text(phone).getByText('Soup').tap();
    const web = await server.signIn(owner);
    const shares = `/api/resources/note/${server.ids.notes.Plan}/shares`;
    await web.delete(`${shares}/${server.ids.people[helper]}`);
    await phone.page.keyboard.press('End');
    await phone.page.keyboard.type(' and bread');
    await phone.tap('Tamam');
    await phone.goBack();
    await phone.tap('Çakışmalar (1)');
    await phone.sees('Soup and bread');
  },
);

scene(
  'What others have written in a note can be read in its conflict until its share is withdrawn',
  { seed: plan, as: helper, route: '/projects' },
  async ({ phone, server }) => {
    await phone.sees('Plan');
    await phone.goOffline();
    await phone.tap('Plan');
    await text(phone).getByText('Soup').tap();
    await phone.page.keyboard.press('End');
    await phone.page.keyboard.type(' and bread');
    await phone.goBack();
    const web = await server.signIn(owner);
    const id = server.ids.notes.Plan;
    await web.put('/api/notes', { id, richContent: '<p>Soup and eggs</p>' });
    await phone.comeBack();
    await phone.tap('Çakışmalar (1)');
    await phone.sees('Sunucu sürümü:');
    await phone.sees('Soup and eggs');
    await phone.tap('Geri');
    await web.delete(`/api/resources/note/${id}/shares/${server.ids.people[helper]}`);
    await phone.page.clock.install();
    await phone.leaveApp();
    await phone.page.clock.fastForward(30_000);
    await phone.returnToApp();
    await phone.missesText('Plan');
    // The notice shows for some seconds at each return.
    await phone.leaveApp();
    await phone.returnToApp();
    await phone.tap('Çakışmalar (1)');
    await phone.sees('Soup and bread');
    await phone.missesText('Soup and eggs');
  },
);
