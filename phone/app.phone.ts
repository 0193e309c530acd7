import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';
import { startPhone } from './host/phone.ts';

test('The app opens its screens on a phone', async () => {
  const { phone, server, shows, project } = await firstStart();
  phone.openLink(project);
  await shows('Renew the permit');
  await phone.tap('Open task menu');
  await shows('Close Task actions menu');
  phone.goBack();
  await phone.tap('Edit project name');
  await shows('Cancel');
  phone.goBack();
  await expect.poll(phone.pages).toBe(1);

  await phone.tap('Open menu');
  await shows('Close menu');
  await phone.tap('Archive, 1');
  await shows('Summer festival');
  phone.openLink('/reminders');
  await shows('Order flour');
  await phone.tap('Create new content');
  await shows('New reminder');
  await phone.tap('Advanced options');
  await phone.tap('Alert type: Standard notification');
  await phone.tap('Alarm (loud)');
  await phone.tap('Test sound (in 5 sec)');
  await shows('Test alarm set');
  phone.goBack();
  phone.openLink('/calendar');
  await shows('Back to today');
  await phone.tap('Next');
  phone.openLink('/notifications');
  await shows('Marek Zieliński: Keep some room for the buns at lunch!');
  phone.openLink('/profile/calendar');
  await phone.tap('Create link');
  await shows('Calendar link is on');
  phone.openLink('/trash');
  await shows('Old price list');
  phone.openLink('/notes');
  await shows('Sourdough, the long way');
  phone.openLink('/blank-note');
  await phone.tap('Switch to drawing mode');
  await shows('Clear drawing');
  phone.openLink('/messages');
  await shows('Renew the permit');
  await phone.tap('Open Renew the permit conversation');
  await shows('The office is closed on Mondays.');
  await phone.tap('Search messages');
  await shows('Search by message text or sender name.');
  phone.goBack();
  await phone.sees('Write a message');
  phone.openLink('/checklists');
  await shows('My Checklists');
  phone.openLink(`/checklist?id=${server.ids.checklists['Opening the shop']}`);
  await shows('Board outside');
  await phone.tap('Open checklist actions');
  await shows('Settings');
  phone.goBack();
  phone.openLink(`/project-admin/${server.ids.projects['New oven']}`);
  await shows('Compare three offers');
  await phone.tap('Request changes');
  await shows('Quick replies');
  await phone.tap('Project info');
  await shows('Completed tasks need approval');
  phone.goBack();
  phone.openLink('/sync-issues');
  await shows('Senkronizasyon sorunları');

  phone.openLink(`/workspaces/${server.ids.workspaces['Harbour Bakery']}/settings`);
  await shows('Early shift');
  await phone.tap('Create a new team');
  await shows('New team');
  phone.openLink('/profile/invitations');
  await shows('Mill Lane Bakery');
  phone.openLink('/profile/support');
  await shows('The order of my checklists changes');
  phone.openLink('/profile/preferences');
  await shows('Project cards');
  phone.openLink('/profile');
  await shows('Olivia Hart');
  phone.openLink('/profile/friends');
  await shows('Arkadaş · ortak içerikleri gör');

  // The link by which an identity provider returns to the app after a sign-in: no screen opens for it.
  phone.openLink('/oauthredirect?code=1');
  await shows('Arkadaş · ortak içerikleri gör');
});

test('The alerts of the phone follow the reminders, and are set once', async () => {
  const { phone, server, shows } = await firstStart();
  await expect.poll(phone.alerts.titles).toContain('Look for presents again');
  await expect.poll(phone.alerts.titles).toContain('Switch on the big oven');
  const readings = async () => {
    const { requests } = await server.control.requests();
    return requests.filter(({ path }) => path.startsWith('/api/reminders')).length;
  };
  let sets = 0;
  const setSince = () => {
    const before = sets;
    sets = phone.alerts.sets();
    return sets - before;
  };
  await expect.poll(setSince, { interval: 500 }).toBe(0);
  const before = await readings();
  phone.leaveAndReturn();
  await expect.poll(readings).toBeGreaterThan(before + 1);
  phone.openLink('/reminders');
  await shows('Order flour');
  expect(setSince()).toBe(0);
});

test('What is written without a connection waits on the phone and is sent later', async () => {
  const { phone, server, project } = await firstStart();
  phone.openLink(project);
  await phone.sees('Renew the permit');
  phone.setOnline(false);
  await phone.tap('Add');
  await phone.tap('Task');
  await phone.type('New task name...', 'Buy string');
  await phone.tap('Create task');
  await phone.sees('Buy string');

  phone.setOnline(true);
  const sent = async () => {
    const { requests } = await server.control.requests();
    return requests.filter(({ method, path }) => method === 'POST' && path === '/api/tasks');
  };
  await expect.poll(sent).toEqual([expect.objectContaining({ status: 200 })]);
});

test('Whoever signs out without a connection gets no more pushes here once it is back', async () => {
  const { phone, server, shows } = await firstStart();
  const { token } = phone.alerts.pushes;
  const registered = async () => (await server.control.requests()).requests.map(({ path }) => path);
  await expect.poll(registered).toContain('/api/push-devices');
  phone.openLink('/profile');
  await shows('Olivia Hart');
  phone.setOnline(false);
  await phone.tap('Log out');
  await phone.sees('Log out?');
  await phone.tap('Log out');
  await phone.sees('Welcome');
  expect(token()).not.toBeNull();
  phone.setOnline(true);
  await expect.poll(token).toBeNull();

  // At each start, the library for notifications renews what it takes for a registration.
  const next = startPhone(() => Response.json({}), phone.alerts);
  next.openApp();
  await next.sees('Welcome');
  await next.lacks('Olivia Hart');
  expect(token()).toBeNull();
});

test('Once everything is read, no push is left on the phone, but its own alerts are', async () => {
  const { phone, shows } = await firstStart();
  const shownByOthers = 'expo-notifications://foreign_notifications';
  const own = ['reminder:1800000000000', `${shownByOthers}?id=1234`];
  const pushes = [1, 2].map((number) => `${shownByOthers}?tag=FCM-Notification%3A${number}&id=0`);
  for (const name of [...own, ...pushes]) phone.alerts.shown.set(name, {});
  phone.openLink('/notifications');
  await shows('Marek Zieliński: Keep some room for the buns at lunch!');
  expect(phone.alerts.shown.size).toBe(4);
  await phone.tap('Mark all as read');
  await expect.poll(() => [...phone.alerts.shown.keys()]).toEqual(own);
});

test('A message that comes into the open chat is not shown by the phone too', async () => {
  const { phone, server } = await firstStart();
  const { arrives } = phone.alerts;
  const message = (task: string) => ({
    type: 'comment_created',
    resourceType: 'task',
    resourceId: server.ids.tasks[task],
  });
  phone.openLink(`/chat/${server.ids.tasks['Renew the permit']}`);
  await phone.sees('Write a message');
  await arrives('Open on Tuesday', message('Renew the permit'));
  await expect.poll(() => arrives('Nine tins', message('Test bakes'))).toBe(true);
  expect(await arrives('Open on Tuesday', message('Renew the permit'))).toBe(false);
});

test('A press on an alarm opens its reminder', async () => {
  const { phone, server, shows } = await firstStart();
  const url = `/reminders/${server.ids.reminders['Order flour']}`;
  phone.pressAlarm({ id: 'reminder-alarm:1', title: 'Order flour', body: '', data: { url } });
  await shows('Rye and spelt, ten sacks each.');
});

test('Other notifications are shown too while an alarm is open that has started the app', async () => {
  const { phone } = await firstStart();
  phone.startForAlarm();
  await expect.poll(() => phone.alerts.arrives('Water the plants')).toBe(true);
});

test('A photo is where it was taken for, though the phone has closed the app meanwhile', async () => {
  const { phone, server, shows } = await firstStart();
  const chat = `/chat/${server.ids.tasks['Renew the permit']}`;
  phone.openLink(chat);
  await phone.tap('Add attachment');
  await phone.tap('Camera');
  phone.openLink('/notes');
  await shows('Sourdough, the long way');
  phone.openLink(chat);
  await shows('Remove image');
});

test('A CSV file of another app is attached, while the phone goes on drawing', async () => {
  const { phone, server, shows } = await firstStart();
  phone.openLink(`/chat/${server.ids.tasks['Renew the permit']}`);
  await phone.tap('Add attachment');
  await phone.tap('Attach document');
  await shows('Prices.csv');
  await phone.tap('Send');
  const sent = () => [...server.app.env.data.files.all()].map(({ name, type }) => `${name}: ${type}`);
  await expect.poll(sent).toContain('Prices.csv: text/csv');
});

test('Back in another time zone, the app starts anew, once, with all that was typed', async () => {
  const { phone, server, project } = await firstStart();
  const chat = `/chat/${server.ids.tasks['Renew the permit']}`;
  phone.openLink(chat);
  await phone.type('Write a message', 'Landed, back at');
  phone.openLink(project);
  for (const title of ['Find a lighter table', 'Find a lighter table']) await phone.tap(title);
  await phone.type('Find a lighter table', 'Borrow a table');
  phone.leaveAndReturn('America/New_York');
  await expect.poll(phone.starts).toBe(2);

  await phone.sees('Borrow a table');
  phone.openLink(chat);
  await phone.tap('Send');
  await phone.sees('Landed, back at');
  phone.leaveAndReturn();
  await phone.lacks('Welcome');
  expect(phone.starts()).toBe(2);

  phone.openLink(`/checklist?workspaceId=${server.ids.workspaces['Harbour Bakery']}`);
  await phone.tap('Add a new item');
  await phone.type('Add a new item', 'Passport');
  await phone.tap('Add item');
  await phone.sees('Passport');
  phone.leaveAndReturn('Asia/Tokyo');
  await expect.poll(phone.starts).toBe(3);
  await phone.sees('Passport');
});

type Stage = Awaited<ReturnType<typeof firstStart>>;

/** A chat reads its messages only while the app is in front. */
async function showsNews({ phone, server }: Pick<Stage, 'phone' | 'server'>) {
  phone.openLink(`/chat/${server.ids.tasks['Renew the permit']}`);
  await phone.sees('The office is closed on Mondays.');
}

const landings: Record<string, (stage: Stage) => Promise<void>> = {
  async 'an alarm had started before it was opened'({ phone }) {
    phone.startForAlarm();
    phone.openApp('America/New_York');
    await expect.poll(phone.starts).toBe(3);
  },
  async 'the phone starts anew only at the second return'({ phone, server }) {
    phone.setRestarts(false);
    phone.leaveAndReturn('America/New_York');
    await showsNews({ phone, server });
    phone.setRestarts(true);
    phone.leaveAndReturn();
    await expect.poll(phone.starts).toBe(2);
  },
};

for (const [name, land] of Object.entries(landings)) {
  test(`In another time zone, an app that ${name} still shows what is new`, async () => {
    const stage = await firstStart();
    await land(stage);
    await showsNews(stage);
  });
}

test('The app doesn’t start anew while the camera has a photo for it', async () => {
  const { phone, server } = await firstStart();
  phone.openLink(`/chat/${server.ids.tasks['Renew the permit']}`);
  await phone.tap('Add attachment');
  await phone.tap('Camera');
  await phone.lacks('Welcome');
  phone.leaveAndReturn('America/New_York');
  await phone.lacks('Welcome');
  expect(phone.starts()).toBe(1);
  phone.leaveAndReturn();
  await expect.poll(phone.starts).toBe(2);
});

test('A project leaves the phone as a PDF', async () => {
  const { phone, shows, project } = await firstStart();
  phone.openLink(project);
  await shows('Renew the permit');
  await phone.tap('Share project');
  await phone.tap('Share');
  await phone.tap('PDF');
  await shows('PDF is ready');
  await shows('2 pages');
  await phone.tap('Share');
  await expect.poll(phone.shared).toEqual([expect.stringContaining('src="data:image/png;base64,iVBOR')]);
});
