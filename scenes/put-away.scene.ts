import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const as = 'owner@example.com';
const seed: Seed = {
  people: [{ email: as, fullName: 'Olivia' }],
  workspaces: [{ name: 'Bakery', members: { [as]: 'owner' } }],
  projects: [
    {
      name: 'Menu',
      owner: as,
      workspace: 'Bakery',
      tasks: [
        { title: 'Soup', messages: [{ from: as, text: 'Salt?', at: '2026-01-01T09:00:00.000Z' }] },
        { title: 'Bread', notes: [{ title: 'Plan', richContent: '<p>Early</p>' }] },
        { title: 'Cake', submittedBy: as, checklists: [{ fileName: 'Steps', items: ['Whisk'] }] },
      ],
    },
    { name: 'Shop', owner: as, workspace: 'Bakery', tasks: [{ title: 'Shelf' }] },
  ],
  supportRequests: [{ owner: as, subject: 'Bell', description: 'It rings twice.' }],
  checklists: [{ fileName: 'Trip', owner: as, items: [{ text: 'Tent', assignees: [as] }] }],
};

type Route = (ids: SceneServer['ids']) => string;
type Place = {
  route: Route;
  /** What is tapped until the field is open. */
  open: readonly (string | RegExp)[];
  /** Tapped twice after that. */
  twice?: string;
  /** The field's name, unless it has the focus. */
  field?: string;
  /** Pressed after writing. The app is left before the answer comes. */
  send?: string;
  /** What is tapped after the restart. Nothing, where the text shows or its field opens by itself. */
  reopen?: Place['open'];
};

const menu: Route = ({ projects }) => `/tasks/${projects.Menu}`;
const shop: Route = ({ projects }) => `/tasks/${projects.Shop}`;
const trip: Route = ({ checklists }) => `/checklist?id=${checklists.Trip}`;
const chat: Route = ({ tasks }) => `/chat/${tasks.Soup}`;
const settings: Route = ({ workspaces }) => `/workspaces/${workspaces.Bakery}/settings`;

/** A form shows what was written once it is opened again. */
const form = (route: Route, field: string, ...open: Place['open']): Place => ({
  route,
  open,
  field,
  reopen: open,
});

const requestChanges = ['Open task menu', 'Approval & submit', 'Request changes'];
const newTask: Place = { route: menu, open: [/^Add$/, /^Task$/], field: 'New task name...' };
const addItem = ['Cake', 'Whisk', 'Add a subtask', 'Add checklist item'];
const places: Record<string, Place> = {
  'A new task': newTask,
  'A new task on its way': { ...newTask, send: 'Create task' },
  'A new note': { route: menu, open: [/^Add$/, /^Note$/], reopen: ['Menu Note'] },
  'A task’s name': { route: menu, open: [], twice: 'Soup' },
  'A task’s note': { route: menu, open: ['Bread'], twice: 'Early', reopen: ['Bread'] },
  'An item in a task': { route: menu, open: ['Cake', 'Whisk'], reopen: ['Cake'] },
  'A new item in a task': { route: menu, open: addItem, reopen: ['Cake'] },
  'A project’s name': form(menu, 'Project name', 'Edit project name'),
  'What blocks a task': form(shop, 'Blocker note', 'Open task menu', "I'm stuck / ask for help"),
  'What is wrong with a task': form(menu, 'What needs to be fixed? (required)', ...requestChanges),
  'A new item': { route: trip, open: ['Add a new item'] },
  'An item': { route: trip, open: ['Tent'] },
  'An item on its own page': { route: () => '/assigned', open: ['Tent', 'Tent'], reopen: ['Zebra'] },
  'A list’s name': { route: trip, open: ['Edit checklist name'], field: 'Edit checklist name' },
  'The first item of a new list': {
    route: () => '/checklists',
    open: ['Create new content', 'Kişisel', 'Add a new item'],
    reopen: ['New checklist'],
  },
  'A message': { route: chat, open: [], field: 'Write a message' },
  'An edited message': form(chat, 'Write a message', 'Salt?', 'Edit'),
  'A quick task': form(() => '/home', 'What do you need to do?', 'Open menu', 'Add', 'Task'),
  'A new project': form(() => '/projects', 'Project Title', 'Create new content', 'Project note', 'Kişisel'),
  'A support request': { route: () => '/profile/support', open: ['New request'], field: 'Subject' },
  'A reply to support': {
    route: ({ supportRequests }) => `/profile/support/${supportRequests.Bell}`,
    open: [],
    field: 'Add reply',
  },
  'A reminder': form(() => '/reminders', 'Title *', 'Create new content'),
  'One’s own name': { route: () => '/profile', open: ['Edit profile'], field: 'Full name' },
  'A new workspace': form(() => '/profile', 'Workspace name', 'Workspace Settings', 'New workspace'),
  'A workspace’s name': form(settings, 'Name', 'Edit workspace name'),
  'An invitation': form(settings, 'Email address', 'Open or close invitation form'),
  'A team': form(settings, 'Name', 'Create a new team'),
};

async function tapAll(phone: Phone, names: Place['open']) {
  await settle(phone.page);
  for (const name of names) await phone.tap(name);
}

/** How often a text shows on the page, in its fields too. */
async function timesShown({ page }: Phone, text: string) {
  const fields = page.locator('input, textarea');
  const typed = await fields.evaluateAll((all) => all.map((field) => (field as HTMLInputElement).value));
  return [await page.locator('body').innerText(), ...typed].join('\n').split(text).length - 1;
}

for (const [name, { route, open, twice, field, send, reopen = [] }] of Object.entries(places)) {
  scene(`${name} is there once after the phone has ended the app`, { as, seed }, async (stage) => {
    const { phone, server } = stage;
    await phone.go(route(server.ids));
    await tapAll(phone, open);
    if (twice) await phone.tapTwice(twice);
    if (field) await phone.type(field, 'Zebra');
    else await phone.page.locator('input:focus, textarea:focus').fill('Zebra');
    if (send) {
      await server.control.trouble({ method: 'POST', path: '/api/tasks', delay: 3000, times: 1 });
      await phone.tap(send);
    }
    // A change on its way has to join the queue first, which takes a while on a busy computer.
    await phone.leaveApp({ endsAfter: send ? 3000 : 1000 });
    await phone.restart({ route: route(server.ids) });
    await tapAll(phone, reopen);
    await expect.poll(() => timesShown(phone, 'Zebra')).toBe(1);
    await settle(phone.page);
    expect(await timesShown(phone, 'Zebra')).toBe(1);
  });
}

const sentAway: Record<string, Place & { path: string }> = {
  'A new task': { ...newTask, send: 'Create task', path: '/api/tasks' },
  'A new project': {
    ...form(() => '/projects', 'Project Title', 'Create new content', 'Project note', 'Kişisel'),
    send: 'Create project',
    path: '/api/projects',
  },
};
for (const [name, { route, open, field, send, path, reopen = [] }] of Object.entries(sentAway)) {
  scene(
    `${name} on its way is there once after a browser has reloaded its page`,
    { as, seed },
    async (stage) => {
      const { phone, server } = stage;
      await phone.go(route(server.ids));
      await tapAll(phone, open);
      await phone.type(field!, 'Zebra');
      // As long as it takes until what was typed is stored.
      await phone.page.waitForTimeout(800);
      await server.control.trouble({ method: 'POST', path, delay: 3000, times: 1 });
      await phone.tap(send!);
      await phone.page.waitForTimeout(100);
      await phone.page.reload();
      await phone.sees('Zebra');
      await tapAll(phone, reopen);
      expect(await timesShown(phone, 'Zebra')).toBe(1);
    },
  );
}
