import { expect } from 'vitest';
import { placesOf } from './harness/places.ts';
import { scene } from './harness/scene.ts';
import { atNoon, laterToday } from './steps/later-today.ts';
import { pressOnceShown } from './steps/second-tap.ts';

const ada = 'ada@example.com';
const minute = 60_000;
const ago = (minutes: number) => new Date(Date.now() - minutes * minute).toISOString();
const aWeekBefore = (time: string) => {
  const date = new Date(time);
  date.setDate(date.getDate() - 7);
  return date.toISOString();
};
const seed = (...reminders: { title: string; at: string }[]) => ({
  people: [{ email: ada, fullName: 'Ada' }],
  reminders: reminders.map((reminder) => ({ ...reminder, owner: ada })),
});

scene(
  'A due reminder is put off without a connection, comes back, and stays away once it is done',
  { as: ada, seed: seed({ title: 'Call the miller', at: ago(30) }), route: '/' },
  async ({ phone }) => {
    await phone.sees('REMINDER DUE');
    await phone.sees('Call the miller');
    await phone.page.clock.install();
    await phone.goOffline();
    await phone.tap('Snooze 15 min');
    await phone.missesText('REMINDER DUE');
    await phone.page.clock.fastForward(15 * minute);
    await phone.sees('REMINDER DUE');
    await phone.comeBack();
    await phone.tap('Complete');
    await phone.sees('Reminder completed');
    await phone.restart();
    await phone.page.waitForURL('**/home');
    await phone.wait(1500);
    await phone.missesText('REMINDER DUE');
  },
);

scene(
  'Due reminders come one after another, but none over the page that another has opened',
  {
    as: ada,
    route: '/',
    seed: seed(
      { title: 'Call the miller', at: ago(30) },
      { title: 'Water the plants', at: ago(20) },
      { title: 'Lock the shop', at: ago(10) },
    ),
  },
  async ({ phone }) => {
    await phone.sees('Call the miller');
    const secondTap = phone.page.evaluate(pressOnceShown, ['Close', 'Water the plants']);
    await phone.tap('Close');
    await secondTap;
    await phone.sees('Water the plants');
    await phone.tap('View');
    await phone.sees('Reminder details');
    await phone.wait(1500);
    await phone.missesText('REMINDER DUE');
    await phone.page.goBack();
    await phone.sees('REMINDER DUE');
    await phone.sees('Lock the shop');
  },
);

scene(
  'A reminder that is late wants a new time; a repeated save makes one reminder',
  { as: ada, route: '/reminders', seed: seed({ title: 'Water the plants', at: ago(59.5) }) },
  async ({ phone, server }) => {
    await phone.tap('View');
    await phone.sees('Overdue · 1 h ago');
    await phone.sees('Reschedule');
    expect(await phone.page.getByText('Snooze 15 min').count()).toBe(0);

    await phone.go('/reminders');
    await phone.tap('Create new content');
    await phone.tap('Save');
    await phone.sees('Title required');
    await phone.type('Title *', 'Buy a kettle');
    // Without `times`, since the browser itself repeats a dropped request.
    await server.control.trouble({ method: 'POST', path: '/api/reminders', drop: 'after' });
    await phone.tap('Save');
    await phone.sees("Couldn't save reminder");
    await server.control.calm();
    await phone.tap('Save');
    await phone.sees('Reminder saved');
    const { items } = (await (await server.signIn(ada)).get('/api/reminders')).body;
    expect(items.map(({ title }: { title: string }) => title).sort()).toEqual([
      'Buy a kettle',
      'Water the plants',
    ]);
  },
);

scene(
  'An edit of what was changed elsewhere is told of, and saved when it is wanted all the same',
  { as: ada, seed: seed({ title: 'Water the plants', at: ago(-600) }) },
  async ({ phone, server }) => {
    const path = `/reminders/${server.ids.reminders['Water the plants']}`;
    await phone.go(path);
    await phone.tap('Edit reminder');
    await phone.type('Title *', 'Water all plants');
    const web = await server.signIn(ada);
    const absolute = new Date(Math.floor(Date.now() / minute + 900) * minute).toISOString();
    const timing = { mode: 'absolute', absolute, timeZone: 'UTC' };
    await web.patch(`/api${path}`, {
      title: 'Water',
      description: 'Not too much',
      timing,
      baseRevision: 1000,
    });
    await phone.tap('Save');
    await phone.sees("Couldn't save reminder");
    // What was typed here stays; the other fields show what the server has now.
    expect(await phone.page.getByLabel('Description').inputValue()).toBe('Not too much');
    await phone.tap('Save');
    await phone.sees('Reminder saved');
    await phone.sees('Water all plants');
    expect((await web.get(`/api${path}`)).body).toMatchObject({
      description: 'Not too much',
      timing: { absolute },
    });
  },
);

scene(
  "Today's occurrence opens as such, gets another hour, and is completed alone, while last week's is still open",
  {
    as: ada,
    ...atNoon,
    route: '/reminders',
    seed: {
      ...seed(),
      reminders: [
        { title: 'Water the plants', owner: ada, at: aWeekBefore(laterToday()), frequency: 'weekly' },
      ],
    },
  },
  async ({ phone, server }) => {
    await phone.tap(/^Water the plants/);
    await phone.sees('Reminder details');
    await phone.missesText(/Overdue/);
    await phone.tap('Edit reminder');
    await phone.tap(/^Time: /);
    await phone.tap('Increase hour');
    await phone.tap('Done');
    await phone.tap('Save');
    await phone.sees('Reminder saved');
    await phone.wait(500);
    await phone.missesText(/Overdue/);
    await phone.goOffline();
    await phone.tap('Complete');
    await phone.sees("Couldn't complete");
    await phone.comeBack();
    await phone.tap('Complete');
    await phone.sees('Reminder completed');
    const path = `/reminders/${server.ids.reminders['Water the plants']}`;
    const { items } = (await (await server.signIn(ada)).get(`/api${path}/occurrences`)).body;
    const states = items.map(({ effectiveStatus }: { effectiveStatus: string }) => effectiveStatus);
    expect(states).toEqual(['pending', 'completed']);
    // If the link has no time, or one at which nothing is due, the page shows the open occurrence.
    for (const link of [path, `${path}?at=${ago(1)}`]) {
      await phone.go(link);
      await phone.sees(/Overdue · 7 d ago/);
    }
    await phone.tap('Complete');
    await phone.missesText(/Overdue/);
  },
);

scene(
  "Today's occurrence stays on its page, overdue, if it gets an hour that is over",
  {
    as: ada,
    ...atNoon,
    seed: {
      ...seed(),
      reminders: [{ title: 'Take the pill', owner: ada, at: laterToday(), frequency: 'daily' }],
    },
  },
  async ({ phone, server }) => {
    await phone.go(`/reminders/${server.ids.reminders['Take the pill']}`);
    await phone.tap('Edit reminder');
    await phone.tap(/^Time: /);
    for (let hours = 0; hours < 8; hours += 1) await phone.tap('Decrease hour');
    await phone.tap('Done');
    await phone.tap('Save');
    await phone.sees(/Overdue · 2 h ago/);
  },
);

const start = ago(2 * 24 * 60 + 30);

scene(
  "Once today's occurrence is done, its page doesn't offer to complete tomorrow's until it gets a new time",
  {
    as: ada,
    ...atNoon,
    seed: {
      ...seed(),
      reminders: [{ title: 'Take the pill', owner: ada, at: start, updatedAt: start, frequency: 'daily' }],
    },
  },
  async ({ phone, server }) => {
    const path = `/reminders/${server.ids.reminders['Take the pill']}`;
    await phone.go(path);
    const done = 'Completed: 1 · Pending: 0';
    // "Cancel reminder" comes to where "Complete" was.
    const secondTap = phone.page.evaluate(pressOnceShown, ['Cancel reminder', done]);
    await phone.tap('Complete');
    await secondTap;
    const complete = phone.page.getByText('Complete', { exact: true });
    // Nor does it to whoever comes from the notification later, as when a colleague has completed it for all.
    for (const open of [() => {}, () => phone.go(path)]) {
      await open();
      await phone.sees(done);
      expect(await complete.count()).toBe(0);
    }

    await phone.tap('Edit reminder');
    await phone.tap(/^Date: /);
    await phone.tap('Next');
    await phone.tap(/ 15 \w+ \d+/);
    await phone.tap('Done');
    await phone.tap('Save');
    await complete.waitFor();
    await phone.go(path);
    await complete.waitFor();
  },
);

scene(
  'The page of what was done today asks for it again tomorrow, if it stays open overnight',
  {
    as: ada,
    ...atNoon,
    seed: {
      ...seed(),
      reminders: [{ title: 'Take the pill', owner: ada, at: start, frequency: 'daily', completedBy: [ada] }],
    },
  },
  async ({ phone, server }) => {
    await phone.page.clock.install();
    const today = new Date(Date.parse(start) + 2 * 24 * 60 * minute).toISOString();
    await phone.go(`/reminders/${server.ids.reminders['Take the pill']}?at=${today}`);
    await phone.sees('Completed: 1 · Pending: 0');
    await phone.leaveApp();
    await server.control.shiftClock(24 * 60 * minute);
    await phone.page.clock.setSystemTime(Date.now() + 24 * 60 * minute);
    await phone.returnToApp();
    await phone.sees(/Overdue/);
    await phone.tap('Complete');
    await phone.sees('Reminder completed');
  },
);

scene(
  'A day at the edge of the month leads to its month, and a new reminder to that day',
  { as: ada, route: '/reminders', seed: seed() },
  async ({ phone, server }) => {
    await phone.sees('No reminders for this day.');
    // What couldn't be saved comes back, but for the day that is tapped then.
    await phone.tap('Create new content');
    await phone.type('Title *', 'Buy a kettle');
    await server.control.trouble({ method: 'POST', path: '/api/reminders', status: 500 });
    await phone.tap('Save');
    await phone.sees("Couldn't save reminder");
    await phone.tap('Close reminder form');
    await phone.tap('Switch to monthly view');
    await phone.sees('No reminders this month.');
    const last = phone.page.getByLabel(/, 0 reminders$/).last();
    const label = (await last.getAttribute('aria-label')) ?? '';
    const [month, day] = label.replace(',', '').split(' ');
    await last.tap();
    await phone.sees(new RegExp(`^\\w+, ${month} ${day}$`));
    await phone.tap('Create new content');
    await phone.sees('09:00 AM');
    await phone.sees(new RegExp(`/${day?.padStart(2, '0')}/`));
    await phone.tap(/^Time: /);
    await phone.tap('Increase hour');
    await phone.tap('Done');
    await phone.tap('Close reminder form');
    await phone.tap('Create new content');
    await phone.sees('10:00 AM');

    // The arrow stays under the finger, however many weeks a month has.
    const date = phone.page.getByLabel(/^Date: /);
    const year = Number((await date.getAttribute('aria-label'))?.slice(-4));
    await phone.tap(date);
    await phone.tap('Next');
    const [arrow] = await placesOf(phone.page.getByLabel('Next').last());
    for (let tap = 1; tap < 12; tap += 1) await phone.page.touchscreen.tap(arrow!.x, arrow!.y);
    await phone.sees(`${month} ${year + 1}`);
  },
);

scene(
  'A reminder that is put off on its card isn’t overdue on its page beneath, and can be completed there',
  {
    as: ada,
    seed: {
      ...seed(),
      reminders: [{ title: 'Take the pill', owner: ada, at: ago(30), updatedAt: start, frequency: 'daily' }],
    },
  },
  async ({ phone, server }) => {
    await phone.go(`/reminders/${server.ids.reminders['Take the pill']}`);
    await phone.sees(/Overdue/);
    await phone.tap('Snooze 15 min');
    await phone.missesText('REMINDER DUE');
    await phone.missesText(/Overdue/);
    await phone.tap('Complete');
    await phone.sees('Reminder completed');
  },
);

scene(
  'A reminder of what lies in the trash is silent, opens from its old notification, and comes back as it was',
  {
    as: ada,
    seed: {
      ...seed(),
      projects: [
        { name: 'Party', owner: ada },
        { name: 'Shop', owner: ada },
      ],
      reminders: [
        { title: 'Blow up balloons', owner: ada, at: ago(30), source: { type: 'project', title: 'Party' } },
      ],
    },
  },
  async ({ phone, server }) => {
    const web = await server.signIn(ada);
    const id = server.ids.projects.Party;
    await web.delete('/api/projects', { id });
    await phone.go('/home');
    await phone.sees('Nothing planned for today.');
    await phone.wait(1500);
    await phone.missesText('REMINDER DUE');
    const old = `/reminders/${server.ids.reminders['Blow up balloons']}`;
    await phone.go(old);
    await phone.sees('Go to source');
    expect(await phone.page.getByText('Complete', { exact: true }).count()).toBe(0);
    await web.patch('/api/projects', { id, action: 'restore' });
    await phone.go(old);
    await phone.sees('REMINDER DUE');
    await phone.tap('Complete');
    await phone.sees('Reminder completed');
    // The page beneath shows it too.
    await phone.sees('Completed: 1 · Pending: 0');
    expect(await phone.page.getByText('Complete', { exact: true }).count()).toBe(0);
  },
);

scene(
  'The alarm in the header of a note or checklist goes when its reminder is done, and comes with a new one',
  {
    as: ada,
    seed: {
      ...seed(),
      notes: [{ title: 'Plan', owner: ada }],
      checklists: [{ fileName: 'Shopping', owner: ada, items: [{ text: 'Milk' }] }],
      reminders: [
        { title: 'Write it', owner: ada, at: ago(25 * 60), source: { type: 'note', title: 'Plan' } },
        { title: 'Buy it', owner: ada, at: ago(26 * 60), source: { type: 'checklist', title: 'Shopping' } },
      ],
    },
  },
  async ({ phone, server }) => {
    const alarm = phone.page.getByLabel('Reminder', { exact: true });
    for (const [route, menu, remind] of [
      [`/blank-note?id=${server.ids.notes.Plan}`, 'Open note actions', 'Add a reminder to note'],
      [`/checklist?id=${server.ids.checklists.Shopping}`, 'Open checklist actions', 'Reminder'],
    ] as const) {
      await phone.go(route);
      await phone.tap(alarm);
      await phone.tap('Complete');
      await phone.sees('Reminder completed');
      await phone.page.goBack();
      await alarm.waitFor({ state: 'detached' });
      await phone.tap(menu);
      await phone.tap(remind);
      await phone.tap('Save');
      await phone.sees('Reminder saved');
      await alarm.waitFor();
    }
  },
);
