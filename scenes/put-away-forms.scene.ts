import { expect } from 'vitest';
import { type Stage, scene } from './harness/scene.ts';
import {
  as,
  form,
  outlivesTheApp,
  type Place,
  type Route,
  seed,
  tapAll,
  timesShown,
} from './steps/put-away.ts';

const chat: Route = ({ tasks }) => `/chat/${tasks.Soup}`;
const settings: Route = ({ workspaces }) => `/workspaces/${workspaces.Bakery}/settings`;

outlivesTheApp({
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
});

type SentPlace = Place & { path: string };

/** Types into the form and sends it. The answer takes so long that the page can be closed before. */
async function sendSlowly(
  { phone, server }: Stage,
  { route, open, field, send, path }: SentPlace,
  trouble: { delay: number; times?: number },
) {
  await phone.go(route(server.ids));
  await tapAll(phone, open);
  await phone.type(field!, 'Zebra');
  // As long as it takes until what was typed is stored.
  await phone.page.waitForTimeout(800);
  await server.control.trouble({ method: 'POST', path, ...trouble });
  await phone.tap(send!);
  await phone.page.waitForTimeout(100);
}

const sentAway: Record<string, SentPlace> = {
  'A new task': {
    route: ({ projects }) => `/tasks/${projects.Menu}`,
    open: [/^Add$/, /^Task$/],
    field: 'New task name...',
    send: 'Create task',
    path: '/api/tasks',
  },
  'A new project': {
    ...form(() => '/projects', 'Project Title', 'Create new content', 'Project note', 'Kişisel'),
    send: 'Create project',
    path: '/api/projects',
  },
};
for (const [name, place] of Object.entries(sentAway)) {
  scene(
    `${name} on its way is there once after a browser has reloaded its page`,
    { as, seed },
    async (stage) => {
      const { phone } = stage;
      await sendSlowly(stage, place, { delay: 3000, times: 1 });
      await phone.page.reload();
      await phone.sees('Zebra');
      await tapAll(phone, place.reopen ?? []);
      expect(await timesShown(phone, 'Zebra')).toBe(1);
    },
  );
}

const heard: Record<string, SentPlace> = {
  'A new reminder': {
    ...form(() => '/reminders', 'Title *', 'Create new content'),
    send: 'Save',
    path: '/api/reminders',
  },
  'A reply to support': {
    route: ({ supportRequests }) => `/profile/support/${supportRequests.Bell}`,
    open: [],
    field: 'Add reply',
    send: 'Send reply',
    path: '/api/support/tickets/*/messages',
  },
};
for (const [name, place] of Object.entries(heard)) {
  const { route, open, field } = place;
  scene(
    `${name} that arrives after its page has closed no longer stands in its field`,
    { as, seed },
    async (stage) => {
      const { phone, server } = stage;
      await sendSlowly(stage, place, { delay: 1000 });
      await phone.page.goto('about:blank');
      await expect.poll(() => server.log()).toMatch(/ 200 POST .*Zebra/);
      await phone.restart({ route: route(server.ids) });
      await tapAll(phone, open);
      expect(await phone.page.getByLabel(field!, { exact: true }).inputValue()).toBe('');
    },
  );
}
