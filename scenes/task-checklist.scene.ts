import { expect } from 'vitest';
import { fingers } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';
import { owner as as, itemsOn, storedItems } from './steps/checklists.ts';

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
  await expect.poll(() => itemsOn(phone, all)).toEqual(['Books', 'Cups', 'Lamp']);
  await settle(phone.page);
  await phone.drag('Lamp', 'Books');
  await expect.poll(() => itemsOn(phone, all)).toEqual(['Lamp', 'Books', 'Cups']);
  await phone.tap(phone.page.getByRole('checkbox').nth(1));
  await expect.poll(() => itemsOn(phone, all)).toEqual(['Lamp', 'Cups', 'Books']);

  // A folded checklist opens for a new item.
  await phone.tap('Checklist');
  await phone.missesText('Cups');
  await phone.tap('Add a subtask');
  await phone.tap('Add checklist item');
  // For about a second after it has opened, a field ignores that it loses the focus (`useDraftFocus`).
  await phone.wait(1300);
  await phone.page.locator('textarea:focus').fill('Rug');
  await phone.page.touchscreen.tap(120, 700);
  await expect.poll(() => storedItems(server, 'Boxes')).toEqual(['Lamp', 'Books ✓', 'Cups', 'Rug']);
  // A row that is picked up and moved sideways keeps its place.
  const cups = (await phone.page.getByText('Cups', { exact: true }).boundingBox())!;
  const y = cups.y + cups.height / 2;
  const sideways = [150, 130, 110, 90].map((x, step) => ({ at: [{ x, y }], rest: step ? 30 : 700 }));
  await fingers(phone.page, sideways);
  await phone.swipe('Cups', { x: -200 });
  await settle(phone.page);
  await phone.tap('Delete');
  await phone.sees('Delete item?');
  await phone.tap('Delete');
  await expect.poll(() => itemsOn(phone, all)).toEqual(['Lamp', 'Rug', 'Books']);

  // Other people's ticks appear by themselves.
  const web = await server.signIn(as);
  const id = server.ids.checklists.Boxes;
  const [lamp] = ((await web.get(`/api/checklists?id=${id}`)).body as { items: { _id: string }[] }).items;
  const tick = { done: true, revision: 1, itemRevision: 0, completionMode: 'shared' };
  await web.patch(`/api/checklists/${id}/items/${lamp?._id}/progress`, tick);
  await expect.poll(() => itemsOn(phone, all)).toEqual(['Rug', 'Lamp', 'Books']);
  expect(phone.faults()).toEqual([]);
});

scene(
  'Holding the mark of an open checklist gives its menu, which stays',
  { as, seed: moving },
  async ({ phone, server }) => {
    await phone.go(`/tasks/${server.ids.projects.Move}`);
    await phone.tap('Pack');
    await phone.sees('Lamp');
    await settle(phone.page);
    await phone.hold('Checklist');
    await settle(phone.page);
    const menu = phone.page.getByRole('menu');
    expect((await menu.boundingBox())?.x).toBeGreaterThan(0);
    await phone.page.touchscreen.tap(300, 780);
    await menu.waitFor({ state: 'hidden' });
  },
);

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
    const taken = phone.page.waitForResponse('**/items/*/progress');
    await phone.tap(phone.page.getByRole('checkbox').first());
    await taken;
    await settle(phone.page);
    await phone.restart({ route, offline: true });
    await phone.tap('Pack');
    await expect.poll(() => itemsOn(phone, /^(Books|Cups|Lamp)$/)).toEqual(['Cups', 'Lamp', 'Books']);
    expect(await phone.page.getByText('Mar 9').filter({ visible: true }).count()).toBe(3);
  },
);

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
    { at: [{ x, y: 790 }], rest: 5000 },
    { at: [{ x, y: 400 }] },
  ]);
  const places = async () => (await storedItems(server, 'Boxes'))?.indexOf('Box 2');
  await expect.poll(places).toBeGreaterThan(20);
});

const crowded = {
  people: [{ email: as }],
  projects: [
    {
      name: 'Move',
      owner: as,
      tasks: [
        { title: 'Pack', checklists: [{ fileName: 'Boxes', items: ['Books', 'Cups', 'Lamp'] }] },
        ...Array.from({ length: 30 }, (_, at) => ({ title: `Room ${at + 1}` })),
      ],
    },
  ],
};

scene(
  'A list that vanishes under the finger leaves a page that scrolls',
  { as, seed: crowded },
  async (stage) => {
    const { phone, server } = stage;
    const { page } = phone;
    await phone.go(`/tasks/${server.ids.projects.Move}`);
    await phone.sees('Room 5');
    await settle(page);
    await server.control.trouble({ path: '/api/checklists/*/detail', delay: 4000, status: 404 });
    await phone.tap('Pack');
    const { x, y } = (await page.getByText('Books', { exact: true }).boundingBox())!;
    const held = [0, 20, 30].map((way) => ({
      at: [{ x: x + 10, y: y + 10 + way }],
      rest: way === 20 ? 5000 : 700,
    }));
    await fingers(page, held);
    await phone.missesText('Books');
    const topOf = async () => (await page.getByText('Room 9', { exact: true }).boundingBox())!.y;
    const before = await topOf();
    await fingers(
      page,
      [600, 500, 400, 300, 200].map((to) => ({ at: [{ x: 200, y: to }] })),
    );
    await expect.poll(topOf).toBeLessThan(before - 100);
  },
);

const bare = {
  people: [{ email: as }],
  projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Paint' }] }],
};

/** Begins a checklist on the only task; gives the field for its items. */
async function beginChecklist(phone: Phone) {
  await phone.tap('Add a subtask');
  await phone.tap('Checklist');
  // For about a second after it has opened, a field ignores that it loses the focus (`useDraftFocus`).
  await phone.wait(1300);
  return phone.page.locator('textarea:focus');
}

scene('Items are typed into a new list of a task before it is made', { as, seed: bare }, async (stage) => {
  const { phone, server } = stage;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Paint');
  await settle(phone.page);
  await server.control.trouble({ path: '/api/checklists', method: 'POST', delay: 2500 });
  const field = await beginChecklist(phone);
  for (const text of ['Brush', 'Tape']) {
    await field.fill(text);
    await field.press('Enter');
  }
  await expect.poll(() => storedItems(server, 'Checklist')).toEqual(['Brush', 'Tape']);
  await phone.sees('Tape');
  expect(phone.faults()).toEqual([]);
});

scene('A refused new list of a task keeps what was typed into it', { as, seed: bare }, async (stage) => {
  const { phone, server } = stage;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Paint');
  await settle(phone.page);
  const refusal = { path: '/api/checklists', method: 'POST', delay: 4000, status: 500, times: 1 };
  await server.control.trouble(refusal);
  const field = await beginChecklist(phone);
  await field.fill('Brush');
  await field.press('Enter');
  // Still being typed when the refusal comes.
  await field.fill('Tape');
  await expect.poll(() => storedItems(server, 'Checklist')).toEqual(['Brush']);
  await field.press('Enter');
  await expect.poll(() => storedItems(server, 'Checklist')).toEqual(['Brush', 'Tape']);
});

async function beginSecond({ phone, server }: { phone: Phone; server: SceneServer }) {
  const projectId = server.ids.projects.Shop;
  await phone.go(`/tasks/${projectId}`);
  await phone.sees('Paint');
  await settle(phone.page);
  await server.control.trouble({ path: '/api/checklists', method: 'POST', delay: 4000, times: 1 });
  const field = await beginChecklist(phone);
  const web = await server.signIn(as);
  const theirs = { fileName: 'Theirs', items: [{ text: 'Tape' }], projectId, taskId: server.ids.tasks.Paint };
  const { workspaceId } = (await web.get(`/api/projects?id=${projectId}`)).body;
  expect((await web.post('/api/checklists', { ...theirs, workspaceId })).status).toBeLessThan(300);
  await field.fill('Brush');
  await field.press('Enter');
}

scene('Two people begin a checklist on one task', { as, seed: bare }, async ({ phone, server }) => {
  await beginSecond({ phone, server });
  await expect.poll(() => storedItems(server, 'Theirs')).toEqual(['Tape', 'Brush']);
  await phone.sees('Tape');
  await phone.sees('Brush');
});

scene(
  'What is typed outlives a page that closes before the other list is found',
  { as, seed: bare },
  async (stage) => {
    const { phone, server } = stage;
    await beginSecond(stage);
    for (const path of ['/api/projects', '/api/tasks']) {
      await server.control.trouble({ path, method: 'GET', delay: 20_000 });
    }
    await expect.poll(() => server.log()).toContain('422 POST /api/checklists');
    await phone.restart({ route: '/sync-issues' });
    await server.control.calm();
    await phone.sees('Yerel sürüm');
    phone.page.once('dialog', (dialog) => void dialog.accept());
    await phone.tap('Yerel sürüm');
    await expect.poll(() => storedItems(server, 'Checklist')).toEqual(['Brush']);
  },
);
