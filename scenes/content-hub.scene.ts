import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { type Place, placesOf } from './harness/places.ts';
import { scene } from './harness/scene.ts';
import { password } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const as = 'ada@example.org';
const route = '/projects';
const people = [{ email: as, fullName: 'Ada', password }];
const minute = (number: number) => `2025-01-01T10:0${number}:00.000Z`;
/** On the screen, the newest stands first: Apples. */
const projects = ['Dates', 'Cherries', 'Bread', 'Apples'].map((name, index) => ({
  name,
  owner: as,
  updatedAt: minute(index),
}));
const names = /^(Apples|Bread|Cherries|Dates)$/;

/** The first letters of the projects on the screen, row by row. */
async function order(phone: Phone): Promise<string> {
  const places = await placesOf(phone.page.getByText(names));
  const row = ({ y }: Place) => Math.round(y / 40);
  return places
    .sort((a, b) => row(a) - row(b) || a.x - b.x)
    .map(({ text }) => text[0])
    .join('');
}

const settledOrder = (phone: Phone) => expect.poll(() => order(phone));

scene('Cards stay where they are dragged', { as, route, seed: { people, projects } }, async (stage) => {
  const { phone, server } = stage;
  await settledOrder(phone).toBe('ABCD');
  await phone.drag('Apples', 'Dates');
  await settledOrder(phone).toBe('BCDA');
  await phone.restart({ route });
  await settledOrder(phone).toBe('BCDA');

  await server.control.trouble({ path: '/api/me/list-order', method: 'PUT', status: 503 });
  await phone.drag('Apples', 'Bread');
  await phone.sees("Couldn't save the order");
  await phone.tap('Tamam');
  await settledOrder(phone).toBe('BCDA');
});

scene(
  'A project made without a connection is there all the time, and in the end once',
  { as, route, seed: { people, projects } },
  async ({ phone, server }) => {
    await phone.sees('Apples');
    await phone.goOffline();
    await phone.tap('Create new content');
    await phone.tap('Project note');
    await phone.type('Project Title', 'Garden');
    await phone.tap('Create project');
    await phone.page.waitForURL('**/tasks/local*');
    await phone.goBack();
    await phone.sees('Garden');

    await server.control.trouble({ path: '/api/projects', method: 'POST', status: 500, times: 1 });
    await phone.comeBack();
    const saved = async () => {
      expect(await phone.page.getByText('Garden', { exact: true }).count()).toBe(1);
      const web = await server.signIn(as);
      const { body } = await web.get('/api/projects');
      return (body as { name: string }[]).filter(({ name }) => name === 'Garden').length;
    };
    await expect.poll(saved, { timeout: 40_000, interval: 200 }).toBe(1);
    await phone.restart({ route });
    await phone.tap('Garden');
    await phone.page.waitForURL(/tasks\/(?!local)/);
  },
);

scene(
  'The search knows Turkish letters and what words stand for',
  {
    as,
    route,
    seed: {
      people,
      projects: [
        { name: 'Ev', owner: as, tasks: [{ title: 'Boya', priority: 'urgent' }, { title: 'Çatı' }] },
      ],
      checklists: [{ fileName: 'Görev listesi', owner: as }],
    },
  },
  async ({ phone }) => {
    await phone.sees('Görev listesi');
    await phone.tap('Search');
    const field = 'Notlarımda ara...';
    await phone.type(field, 'gorev');
    await phone.sees('Checklist');
    await phone.type(field, 'ACİL');
    await phone.sees('Boya');
    await phone.missesText('Çatı');
    await phone.tap('Boya');
    await phone.page.waitForURL('**/tasks/*?focus=*');
  },
);

scene(
  'Selected cards go to the archive together',
  { as, route, seed: { people, projects } },
  async (stage) => {
    const { phone, server } = stage;
    await settledOrder(phone).toBe('ABCD');
    await phone.hold('Apples');
    await phone.sees(/^1$/);
    // Taps are ignored just after a card was released.
    await phone.wait(500);
    await phone.tap('Cherries');
    await phone.sees(/^2$/);
    await server.control.trouble({ path: '/api/resources/bulk', status: 503, times: 1 });
    for (const outcome of ['fails', 'succeeds']) {
      await phone.tap('Seçilenleri arşivle');
      await phone.sees('2 içerik arşivlensin mi?');
      await phone.tap('Arşivle');
      if (outcome === 'succeeds') continue;
      await phone.sees('Arşivleme tamamlanamadı');
      await phone.tap('Tamam');
      await phone.sees(/^2$/);
    }
    await settledOrder(phone).toBe('BD');
    await phone.sees('All');
  },
);

scene('The way back leads to where one was', { as, route, seed: { people, projects } }, async ({ phone }) => {
  await settledOrder(phone).toBe('ABCD');
  await phone.page.setViewportSize({ width: 390, height: 320 });
  const card = phone.page.getByText('Dates', { exact: true });
  const place = async () => (await card.boundingBox())?.y;
  const atFirst = await place();
  await phone.swipe('Dates', { y: -120 });
  await expect.poll(place).toBeLessThan(atFirst! - 50);
  // Until the list has come to rest.
  await phone.wait(800);
  const before = await place();
  // Not `phone.tap`, which may scroll the card into view first.
  await phone.page.touchscreen.tap(100, before! + 5);
  await phone.page.waitForURL('**/tasks/*');
  await card.waitFor({ state: 'hidden' });
  await phone.goBack();
  await card.waitFor();
  await expect.poll(place).toBeCloseTo(before!, 0);
});

scene(
  'A card that gets its server id keeps its pin, and leaves a name that is being typed alone',
  { as, route, seed: { people } },
  async ({ phone }) => {
    const name = async (text: string) => {
      await phone.tap('Create new content');
      await phone.tap('Project note');
      await phone.type('Project Title', text);
    };
    await phone.sees('No content yet.');
    await settle(phone.page);
    await phone.goOffline();
    await name('Apples');
    await phone.tap('Create project');
    await phone.page.waitForURL('**/tasks/local*');
    await phone.goBack();
    await phone.tap('Kart seçenekleri');
    await phone.tap('Pin');

    await name('Bread');
    const sent = phone.page.waitForResponse('**/api/projects');
    await phone.comeBack();
    await sent;
    await settle(phone.page);
    expect(await phone.page.getByLabel('Project Title').inputValue()).toBe('Bread');
    await phone.tap('Create project');
    await phone.page.waitForURL('**/tasks/*');
    await phone.restart({ route });
    await settledOrder(phone).toBe('AB');
  },
);

scene(
  'What was pinned on the page of a workspace is pinned among all, and the messages of all are one tap away',
  {
    as,
    route,
    seed: {
      people: [...people, { email: 'ben@example.org' }],
      workspaces: [{ name: 'Mill', members: { [as]: 'owner' } }],
      projects: [
        { name: 'Cherries', owner: as, workspace: 'Mill', updatedAt: minute(1) },
        {
          name: 'Bread',
          owner: as,
          updatedAt: minute(2),
          shares: { 'ben@example.org': ['view'] },
          tasks: [
            {
              title: 'Bake',
              messages: [{ from: 'ben@example.org', text: 'The key?', at: minute(3), unreadBy: [as] }],
            },
          ],
        },
      ],
    },
  },
  async ({ phone }) => {
    await settledOrder(phone).toBe('BC');
    await phone.tap('Mill workspace');
    await phone.tap('Mill');
    await phone.page.waitForURL('**/workspaces/*');
    await settledOrder(phone).toBe('C');
    await phone.tap('Kart seçenekleri');
    await phone.tap('Pin');
    await phone.goBack();
    await settledOrder(phone).toBe('CB');
    await phone.tap('Messages, 1');
    await phone.sees('The key?');
  },
);

scene(
  'What was changed a moment ago shows as soon as one returns to the app',
  { as, route, seed: { people, projects } },
  async ({ phone, server }) => {
    await settledOrder(phone).toBe('ABCD');
    await phone.page.clock.install();
    await phone.leaveApp();
    const colleague = await server.signIn(as);
    await colleague.put('/api/projects', { id: server.ids.projects.Apples, name: 'Apricots' });
    await phone.page.clock.fastForward(30_000);
    await phone.returnToApp();
    await phone.sees('Apricots');
  },
);
