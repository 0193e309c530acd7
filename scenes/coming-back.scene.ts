import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { atNoon } from './steps/later-today.ts';

scene(
  'Pages that were opened without a connection are whole once it is back',
  { as: 'owner@example.com', startOffline: true },
  async ({ phone, server }) => {
    const project = server.ids.projects['Winter menu'];
    const workspace = server.ids.workspaces['Harbour Bakery'];
    const pages = [
      ['/messages', 'Marek Zieliński'],
      ['/profile', '2 new'],
      ['/profile/invitations', 'Mill Lane Bakery'],
      ['/profile/support', 'The order of my checklists changes'],
      [`/project-admin/${project}`, 'No tasks awaiting approval'],
      [`/workspaces/${workspace}/settings`, 'Early shift'],
    ] as const;
    for (const [route, text] of pages) {
      await phone.restart({ route, offline: true });
      await phone.sees(/Couldn't connect to the internet/);
      await phone.comeBack();
      await phone.sees(text);
    }
  },
);

scene(
  'A page is whole soon, though the server fails once more when it is back',
  { as: 'owner@example.com', route: '/messages', startOffline: true },
  async ({ phone, server }) => {
    await phone.sees(/Couldn't connect to the internet/);
    for (const name of ['conversations', 'project-lock']) {
      await server.control.trouble({ path: `/api/me/${name}`, status: 503, times: 1 });
    }
    await phone.comeBack();
    await phone.sees('Marek Zieliński');
  },
);

scene(
  'Reminders that stay open while the user is away show what has changed meanwhile',
  { as: 'owner@example.com', route: '/reminders' },
  async ({ phone, server }) => {
    await phone.sees('Order flour');
    await phone.leaveApp();
    const elsewhere = await server.signIn('owner@example.com');
    const rename = (title: string) =>
      elsewhere.patch(`/api/reminders/${server.ids.reminders['Order flour']}`, { title });
    await rename('Order sugar');
    // Just after it was woken, a phone may not find the server yet.
    const trouble = await server.control.trouble({ path: '/api/reminders', drop: 'before' });
    await phone.returnToApp();
    await phone.wait(1000);
    await server.control.calm(trouble.id);
    await phone.sees('Order sugar');

    await phone.tap(/^Order sugar/);
    await phone.sees('Reminder details');
    await phone.leaveApp();
    await rename('Order salt');
    await phone.returnToApp();
    await phone.sees('Order salt');
  },
);

scene(
  'Pages that stay open while the user is away show what colleagues have done meanwhile',
  { as: 'owner@example.com', ...atNoon },
  async ({ phone, server }) => {
    const { ids } = server;
    const { clock } = phone.page;
    const marek = await server.signIn('member@example.com');
    const workspaceId = ids.workspaces['Harbour Bakery'];
    const sharedWith = [ids.people['owner@example.com']];
    const dueToday = { id: ids.tasks['Test bakes'], title: 'Bake again', dueDate: new Date().toISOString() };
    const sell = `/api/tasks/${ids.tasks['Sell the old oven']}/review`;
    const invite = async () => {
      const { body } = await marek.post('/api/workspaces', { name: 'Choir' });
      await marek.post(`/api/workspaces/${body._id}/invitations`, {
        email: 'owner@example.com',
        role: 'member',
      });
    };
    const pages = [
      // Its toast names it too.
      ['/profile/invitations', /^Choir$/, invite],
      [
        `/project-admin/${ids.projects['New oven']}`,
        'Sell the old oven',
        () => marek.post(sell, { action: 'submit' }),
      ],
      [
        '/assigned',
        'Supplier',
        () => marek.post('/api/notes', { title: 'Supplier', workspaceId, sharedWith }),
      ],
      ['/calendar', 'Bake again', () => marek.put('/api/tasks', dueToday)],
    ] as const;
    await clock.install();
    for (const [path, text, change] of pages) {
      await phone.go(path);
      await settle(phone.page);
      if (path === '/calendar') {
        await phone.tap('Workspace');
        await phone.tap('Harbour Bakery');
        await settle(phone.page);
      }
      await phone.missesText(text);
      await phone.leaveApp();
      await change();
      await clock.fastForward('05:00');
      // Just after it was woken, a phone may not find the server yet.
      const trouble = await server.control.trouble({ path: '/api/me/app-data', status: 503 });
      await phone.returnToApp();
      await phone.wait(1000);
      await server.control.calm(trouble.id);
      await phone.sees(text);
    }
  },
);

scene(
  'An empty page stays as it is while it is read again',
  { as: 'sam@example.com' },
  async ({ phone, server }) => {
    for (const [path, text] of [
      ['/notes', /^No notes yet/],
      ['/trash', 'Trash is empty.'],
    ] as const) {
      await phone.go(path);
      await phone.sees(text);
      await phone.leaveApp();
      server.fallSilent();
      await phone.returnToApp();
      await phone.wait(500);
      expect(await phone.page.getByText(text).isVisible()).toBe(true);
      server.speak();
    }
  },
);
