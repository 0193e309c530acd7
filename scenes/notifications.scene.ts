/*
 * Lets a second person write, edit, delete and assign on the server, and checks what the phone
 * tells of it in cards, toasts and unread counts. `house` and `message` build the seed, and
 * `writer` posts comments during a scene. The app fetches news when it is returned to, so changes
 * are mostly wrapped in `lookAway`. Before that, scenes wait with `hasAskedForNews` for an earlier
 * fetch to be answered, so that what follows is new to the app.
 */
import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';
import { signIn } from './steps/sign-in.ts';

const [ada, bo] = ['ada@example.org', 'bo@example.org'];
const password = 'a-long-password';
const people = [
  { email: ada, fullName: 'Ada', password },
  { email: bo, fullName: 'Bo', password },
];
/**
 * Steps back by calendar day, not by 24 hours; on the first of a month, `setDate(0)` gives the
 * last day of the month before.
 */
const yesterday = new Date();
yesterday.setDate(yesterday.getDate() - 1);
/**
 * `ago` is in milliseconds and sets the order: of 3, 2 and 1, the message with 1 is the newest.
 * Messages start out unread by the owner of the project.
 */
const message = (text: string, ago: number) => ({
  from: bo,
  text,
  at: new Date(Date.now() - ago).toISOString(),
  unreadBy: [ada],
});
/**
 * The messages go to 'Roof', while 'Door' begins without any, so a scene can tell a busy
 * conversation from an empty one.
 */
const house = (messages: ReturnType<typeof message>[] = []): Seed => ({
  people,
  projects: [
    {
      name: 'House',
      owner: ada,
      shares: { [bo]: ['view', 'edit', 'assign'] },
      tasks: [{ title: 'Roof', messages }, { title: 'Door' }],
    },
  ],
});

/** Writes to Ada as Bo. */
async function writer(server: SceneServer) {
  // Signs in once; the returned function uses that session for each comment and finds the task's
  // id by its title.
  const device = await server.signIn(bo);
  return (task: string, text: string) =>
    device.post('/api/comments', { resourceType: 'task', resourceId: server.ids.tasks[task], text });
}

/** Leaves the app while something happens, and returns: the app then asks for news at once. */
async function lookAway(phone: Phone, meanwhile: () => Promise<unknown>) {
  // The change has to be finished before the return, since the return sets off the fetch that
  // should find it.
  await phone.leaveApp();
  await meanwhile();
  await phone.returnToApp();
}

/** Waits until the app has asked for news. Requests before `mark` don't count. */
async function hasAskedForNews({ control }: SceneServer, mark = 0) {
  // The status is part of the text compared, so a request that failed does not count as having
  // asked. With a mark taken earlier, a fetch from before that point cannot satisfy the wait.
  const calls = async () =>
    (await control.requests(mark)).requests.map(({ status, path }) => `${status} ${path}`);
  await expect.poll(calls).toContain('200 /api/notifications?limit=50');
}

scene(
  'News of one day about one thing make one card, which leads to it',
  {
    as: ada,
    route: '/',
    seed: house([
      { ...message('Yesterday', 0), at: yesterday.toISOString() },
      message('One', 3),
      message('Two', 2),
      message('Three', 1),
    ]),
  },
  async ({ phone, server }) => {
    await phone.page.waitForURL('**/home');
    await phone.tap('Notifications, 4');
    // Today's three messages share a card that shows the newest and folds away two. Yesterday's
    // has its own card, and so 'Roof' appears twice.
    await phone.sees('+2 more');
    await phone.sees('Yesterday');
    expect(await phone.page.getByText('Roof').count()).toBe(2);
    await phone.tap('Reminders');
    await phone.sees('No notifications in “Reminders”.');
    await phone.tap('Show all');

    // Swiping a card to the left also marks its message as read: the server's count falls from 4
    // to 3.
    await phone.swipe('Bo: Yesterday', { x: -250 });
    const { get } = await server.signIn(ada);
    await expect.poll(async () => (await get('/api/notifications/state')).body.unreadCount).toBe(3);
    await settle(phone.page);
    await phone.tap('Mark all as read');
    await expect.poll(async () => (await get('/api/notifications/state')).body.unreadCount).toBe(0);

    await phone.tap('Bo: Three');
    await phone.page.waitForURL('**/chat/**');
    await phone.goBack();
    // Going back from the chat leads to the project's tasks with one in focus, and from there to
    // the home page, although the card opened the chat directly.
    await phone.page.waitForURL(`**/tasks/${server.ids.projects.House}?focus=*`);
    await phone.goBack();
    await phone.page.waitForURL('**/home');
  },
);

scene(
  'A toast tells of the newest thing that is not before the eyes already',
  { as: ada, seed: house() },
  async ({ phone, server }) => {
    await phone.go(`/chat/${server.ids.tasks.Door}?title=Door`);
    await phone.sees(/^No messages yet/);
    await hasAskedForNews(server);
    const write = await writer(server);
    await lookAway(phone, async () => {
      await write('Roof', 'First');
      await write('Roof', 'No internet today, see https://example.org');
      await write('Door', 'Third');
    });
    // 'Third' is the newest, but its chat is open, so the toast shows the one before and counts
    // the other two as '(+2)'. Its words and address must appear unchanged.
    await phone.sees(/No internet today, see https:\/\/example.org \(\+2\)$/);
  },
);

scene(
  'A tapped toast about the open page shows there what is new',
  {
    as: ada,
    seed: {
      people,
      checklists: [{ fileName: 'Trip', owner: bo, shares: { [ada]: ['view', 'edit'] }, items: ['Tent'] }],
    },
  },
  async ({ phone, server }) => {
    const device = await server.signIn(bo);
    const id = server.ids.checklists.Trip;
    const { body } = await device.get(`/api/checklists?id=${id}`);
    // The item's id is not among the seeded ids and so is read from the list. The pair 'list/item'
    // serves the page's route as it is, and becomes 'list/items/item' for the request.
    const item = `${id}/${body.items[0]._id}`;
    await phone.go(`/checklist-item/${item}`);
    await phone.sees('Tent');
    await hasAskedForNews(server);
    const assignees = [{ userId: server.ids.people[ada], actions: ['view'] }];
    // One request both renames the item and assigns it, so the page that is open is out of date by
    // the time the toast appears.
    const change = () =>
      device.patch(`/api/checklists/${item.replace('/', '/items/')}`, { text: 'Tent for two', assignees });
    await lookAway(phone, change);
    await phone.tap(/^Bo assigned you/);
    await phone.page.getByText('Tent for two', { exact: true }).waitFor();
    // The heading must be there once: opening the same item on top of itself would give two.
    expect(await phone.page.getByText('Item', { exact: true }).count()).toBe(1);
  },
);

scene('What was read in its chat is no news', { as: ada, seed: house() }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects.House}`);
  await hasAskedForNews(server);
  await phone.tap(phone.page.getByLabel('Open task menu').first());
  await phone.tap('Chat');
  await phone.sees(/^No messages yet/);
  const write = await writer(server);
  await write('Roof', 'Hello');
  await phone.sees('Hello');
  const { get } = await server.signIn(ada);
  await expect.poll(async () => (await get('/api/notifications/state')).body.unreadCount).toBe(0);
  // Taken before the chat is left, so that the wait below needs a fetch made afterwards and not
  // one from the start of the scene.
  const { mark } = await server.control.requests();
  await phone.tap('Go back');
  await hasAskedForNews(server, mark);
  await settle(phone.page);
  expect(await phone.page.getByText('Bo: Hello').count()).toBe(0);
  // The label would carry a number if anything were unread, as in 'Chat, 3'.
  expect(await phone.page.getByLabel(/^Chat/).getAttribute('aria-label')).toBe('Chat');
});

scene(
  'What was read on another device, or deleted, counts no more',
  { as: ada, seed: house([message('One', 3), message('Two', 2), message('Three', 1)]) },
  async ({ phone, server }) => {
    // The match is exact because 'Chat' is also the beginning of 'Chat, 1'; otherwise the last
    // wait could pass while a message still counted.
    const chat = (unread: string) => phone.page.getByLabel(`Chat${unread}`, { exact: true }).waitFor();
    const write = await writer(server);
    const [computer, device] = [await server.signIn(ada), await server.signIn(bo)];
    await phone.go(`/tasks/${server.ids.projects.House}`);
    await chat(', 3');
    await hasAskedForNews(server);
    const thread = { resourceType: 'task', resourceId: server.ids.tasks.Roof };
    let last = '';
    await lookAway(phone, async () => {
      // Reading comes first and the new message second, which leaves 3 - 3 + 1 = 1 unread. In the
      // other order the new one would be read as well.
      await computer.patch('/api/notifications', thread);
      last = (await write('Roof', 'Four')).body._id;
    });
    await chat(', 1');
    await lookAway(phone, () => device.delete('/api/comments', { id: last }));
    await chat('');
    await phone.go('/notifications');
    await phone.sees('Bo: Three');
    expect(await phone.page.getByText('Four').count()).toBe(0);
  },
);

scene(
  'An open list of messages shows what was edited, loses what was deleted, and misses no conversation after hours away',
  { as: ada, seed: house([message('One', 1)]), route: '/messages' },
  async ({ phone, server }) => {
    await phone.sees('Bo: One');
    await hasAskedForNews(server);
    const [write, device] = [await writer(server), await server.signIn(bo)];
    let last = '';
    await lookAway(phone, async () => {
      last = (await write('Roof', 'Two')).body._id;
    });
    await phone.sees('Bo: Two');
    await lookAway(phone, () => device.patch('/api/comments', { id: last, text: 'Too' }));
    await phone.sees('Bo: Too');
    await lookAway(phone, () => device.delete('/api/comments', { id: last }));
    // With the newest message deleted, the conversation falls back to the one before it.
    await phone.sees('Bo: One');
    await lookAway(phone, async () => {
      // Fifty newer messages follow this one, as many as one fetch of news asks for. 'Door' lies
      // just beyond them and must be listed all the same.
      await write('Door', 'Closed');
      for (let count = 0; count < 50; count += 1) await write('Roof', `No. ${count}`);
    });
    await phone.sees('Bo: Closed');
  },
);

scene(
  'What is said in a locked project is told without its words',
  { as: ada, seed: house([message('Secret one', 2), message('Secret two', 1)]) },
  async ({ phone, server }) => {
    const web = await server.signIn(ada);
    await web.put('/api/me/project-lock/pin', { pin: '1234' });
    await web.put(`/api/me/project-lock/projects/${server.ids.projects.House}`, { locked: true });
    const note = { title: 'Secret place', projectId: server.ids.projects.House };
    const { body } = await web.post('/api/notes', note);
    // The seeded messages, the later one and the note's title contain this word, so one search
    // covers them.
    const keepsQuiet = async () => expect(await phone.page.getByText(/Secret/).count()).toBe(0);
    await phone.go('/notifications');
    await phone.tap('+1 more');
    // Shows that the card has unfolded, so the check that follows also covers the older message.
    await phone.sees('Show less');
    await keepsQuiet();
    const { mark } = await server.control.requests();
    await phone.go('/profile');
    await hasAskedForNews(server, mark);
    const write = await writer(server);
    await lookAway(phone, () => write('Roof', 'Secret three'));
    await phone.sees('Roof');
    await keepsQuiet();
    await phone.go(`/blank-note?id=${body._id}`);
    await phone.sees('Enter your PIN to open');
    await keepsQuiet();
    // Archiving the task must not bring the words back: its card still names 'Roof' but keeps
    // quiet about what was said.
    await web.patch('/api/tasks', { id: server.ids.tasks.Roof, action: 'archive' });
    await phone.go('/notifications');
    await phone.sees('Roof');
    await settle(phone.page);
    await keepsQuiet();
  },
);

scene(
  'Whoever signs in next hears only of what comes from then on',
  {
    as: ada,
    route: '/',
    seed: {
      ...house(Array.from({ length: 12 }, (_, at) => ({ ...message(`No. ${at}`, at), unreadBy: [bo] }))),
      reminders: [{ title: 'Water', owner: ada, at: new Date(Date.now() - 60_000).toISOString() }],
    },
  },
  async ({ phone, server }) => {
    // The reminder was due a minute ago, so it appears as soon as the app opens.
    await phone.sees('REMINDER DUE');
    await phone.tap('Snooze 15 min');
    await phone.missesText('REMINDER DUE');
    await phone.restart({ route: '/notifications', offline: true });
    // Seen without a connection, so the phone holds its own copy of this notification, which must
    // be gone for the next person.
    await phone.sees('Water');
    await phone.comeBack();
    await phone.go('/profile');
    await phone.tap('Log out');
    await phone.sees('Log out?');
    await phone.tap('Log out');
    await signIn(phone, bo, password);
    await phone.tap(/^Your day at a glance/);
    await phone.tap('Notifications, 12');
    await phone.sees('+11 more');
    expect(await phone.page.getByText('Water').count()).toBe(0);
    // A toast about several messages ends in a count such as '(+11)'. The twelve that were waiting
    // belong in the list and must not be announced.
    expect(await phone.page.getByText(/\(\+\d+\)$/).count()).toBe(0);

    const device = await server.signIn(ada);
    await lookAway(phone, () =>
      device.post('/api/comments', {
        resourceType: 'task',
        resourceId: server.ids.tasks.Door,
        text: 'Hello',
      }),
    );
    await phone.sees('Ada: Hello');
  },
);
