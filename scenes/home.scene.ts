import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { placesOf } from './harness/places.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';
import { atNoon, laterToday } from './steps/later-today.ts';

const as = 'ada@example.com';
const people = [{ email: as, fullName: 'Ada Kaya' }];
/** In March 2026, by winter time in Warsaw, where the phones of all scenes are. */
const on = (day: string, time: string) => new Date(`2026-03-${day}T${time}:00+01:00`);
const due = (day: string, time: string) => on(day, time).toISOString();

/** Opens home as if it were that moment; from then on the clock runs. */
async function openAt(phone: Phone, time: Date) {
  await phone.page.clock.install({ time });
  await phone.go('/home');
  await phone.sees('Recent updates');
  // Until everything is loaded and stands still.
  await phone.wait(1500);
}

const changesOf = async (server: SceneServer, method: string, path: string) =>
  (await server.control.requests()).requests
    .filter((request) => request.method === method && request.path === path)
    .map(({ body }) => JSON.parse(body));

scene(
  'The day has its present, and a task moves on only when it is pulled far enough',
  {
    as,
    seed: {
      people,
      projects: [
        {
          name: 'Shop',
          owner: as,
          tasks: [
            { title: 'Open', status: 'done', dueDate: due('11', '08:00') },
            { title: 'Bake', dueDate: due('11', '10:00') },
            { title: 'Deliver', startDate: due('09', '09:00'), dueDate: due('11', '14:30') },
          ],
        },
      ],
    },
  },
  async ({ phone, server }) => {
    await openAt(phone, on('11', '12:30'));
    await phone.sees('2 left');
    await phone.sees('Completed (1)');
    const rows = await placesOf(phone.page.getByText(/^(Bake|Deliver|Now · 12:3.*)$/));
    const order = rows.sort((a, b) => a.y - b.y).map(({ text }) => text.slice(0, 3));
    expect(order).toEqual(['Bak', 'Now', 'Del']);

    await phone.swipe('Deliver', { x: -80 });
    await phone.wait(500);
    expect(await changesOf(server, 'PUT', '/api/tasks')).toEqual([]);
    await phone.swipe('Deliver', { x: -100 });
    await phone.sees('Moved to tomorrow');
    await phone.sees('1 left');
    const id = server.ids.tasks.Deliver;
    expect(await changesOf(server, 'PUT', '/api/tasks')).toEqual([{ id, dueDate: due('12', '14:30') }]);
    // A swipe to the right on a row completes it, and doesn't open the sidebar.
    await phone.swipe('Bake', { x: 150 });
    await phone.sees('Task completed');
    await phone.tap('Undo');
    await phone.sees('1 left');
    expect(await phone.page.getByText('Notifications').filter({ visible: true }).count()).toBe(0);
    await expect
      .poll(() => changesOf(server, 'PUT', '/api/tasks'))
      .toMatchObject([{}, { status: 'done' }, { status: 'todo' }]);
  },
);

scene(
  'What was done without a connection outlives the app, and arrives once',
  {
    as,
    seed: {
      people,
      projects: [
        {
          name: 'Shop',
          owner: as,
          tasks: [
            { title: 'Bake', dueDate: due('11', '10:00') },
            { title: 'Deliver', dueDate: due('11', '14:30') },
          ],
        },
      ],
    },
  },
  async ({ phone, server }) => {
    await openAt(phone, on('11', '09:00'));
    await phone.goOffline();
    await phone.swipe('Bake', { x: 120 });
    await phone.sees('Task completed');
    // The rows below move up.
    await settle(phone.page);
    await phone.swipe('Deliver', { x: -120 });
    await phone.sees('Moved to tomorrow');
    await phone.wait(1500);
    await phone.restart({ route: '/home', offline: true });
    await phone.page.clock.install({ time: on('11', '09:05') });
    await phone.page.reload();
    await phone.sees('Completed (1)');
    await phone.tap('Completed (1)');
    await phone.sees('Bake');
    await phone.sees('Deliver');
    expect(await phone.page.getByText('Shop', { exact: true }).count()).toBeGreaterThan(1);
    await phone.comeBack();
    const changes = () => changesOf(server, 'PUT', '/api/tasks');
    await expect.poll(async () => (await changes()).length).toBe(2);
    await phone.wait(1500);
    expect(await changes()).toMatchObject([{ status: 'done' }, { dueDate: due('12', '14:30') }]);
    await phone.sees('Completed (1)');
  },
);

scene(
  'Where tasks are approved, a finished one waits for approval, and can be taken back at once',
  {
    as,
    seed: {
      people: [...people, { email: 'boss@example.com' }],
      workspaces: [{ name: 'Mill', members: { 'boss@example.com': 'owner', [as]: 'member' } }],
      projects: [
        {
          name: 'Flour',
          owner: 'boss@example.com',
          workspace: 'Mill',
          requireTaskApproval: true,
          shares: { [as]: ['view', 'edit'] },
          tasks: [{ title: 'Grind', status: 'doing', dueDate: due('11', '10:00'), assignees: [as] }],
        },
      ],
    },
  },
  async ({ phone, server }) => {
    const web = await server.signIn('boss@example.com');
    const state = async () => {
      const { status, reviewState } = (await web.get(`/api/tasks/${server.ids.tasks.Grind}`)).body;
      return [status, reviewState];
    };
    await openAt(phone, on('11', '09:00'));
    await phone.swipe('Grind', { x: 120 });
    await phone.sees('Task sent for approval');
    expect(await state()).toEqual(['doing', 'pending']);
    await phone.tap('Undo');
    await expect.poll(state).toEqual(['doing', null]);

    await phone.swipe('Grind', { x: 120 });
    await phone.sees('Task sent for approval');
    await phone.missesText('Task sent for approval');
    await phone.sees('1 left');
    // A second time, "Undo" would take back what was sent on purpose.
    await phone.swipe('Grind', { x: 120 });
    await phone.sees('Task sent for approval');
    expect(await phone.page.getByText('Undo').count()).toBe(0);
  },
);

const openQuickTask = async (phone: Phone) => {
  await phone.tap('Open menu');
  await phone.tap('Add');
  await phone.tap('Task');
  await phone.sees('New task');
};
const field = 'What do you need to do?';
/** A busy machine may need longer for the tap than the message stays. */
const addInVain = (phone: Phone) => Promise.all([phone.sees('Action failed'), phone.tap('Add')]);

scene(
  'A task in one line; lines that need the same new project share it, and none is lost',
  { as, seed: { people, projects: [{ name: 'Ofis', owner: as }] } },
  async ({ phone, server }) => {
    await phone.go('/home');
    await phone.sees('Recent updates');
    await openQuickTask(phone);
    await phone.type(field, 'toplantı notlarını gönder yarın 9.05 #depo');
    await phone.sees('A new project with this name will be created.');
    await phone.type(field, 'toplantı notlarını gönder yarın 9.05 #ofis');
    for (const chip of ['Yarın', '09:05', '#ofis']) await phone.sees(chip);
    await phone.missesText('A new project with this name will be created.');
    await phone.tap('Add');
    await phone.sees('Added to Yarın');
    await phone.sees('Toplantı notlarını gönder');

    await server.control.trouble({ path: '/api/projects', method: 'POST', delay: 3000 });
    for (const line of ['süt al #market', 'ekmek al #market']) {
      await openQuickTask(phone);
      await phone.type(field, line);
      await phone.tap('Add');
    }
    await phone.sees('Ekmek al');
    await phone.sees('Süt al');
    expect(await changesOf(server, 'POST', '/api/projects')).toMatchObject([{ name: 'Market' }]);

    await server.control.trouble({ path: '/api/tasks', method: 'POST', status: 422 });
    await openQuickTask(phone);
    await phone.type(field, 'çay al #market');
    await addInVain(phone);
    await server.control.calm();
    await phone.restart({ route: '/home' });
    await phone.sees('Recent updates');
    await openQuickTask(phone);
    expect(await phone.page.getByLabel(field).inputValue()).toBe('çay al #market');
    await phone.tap('Add');
    await phone.sees('Çay al');

    await server.control.trouble({ path: '/api/tasks', method: 'POST', status: 422, times: 1 });
    await openQuickTask(phone);
    await phone.type(field, 'kahve al');
    await addInVain(phone);
    await openQuickTask(phone);
    expect(await phone.page.getByLabel(field).inputValue()).toBe('kahve al');
    await phone.tap('Cancel');
    await openQuickTask(phone);
    expect(await phone.page.getByLabel(field).inputValue()).toBe('');

    await phone.type(field, 'su al');
    await phone.page.keyboard.press('Escape');
    await openQuickTask(phone);
    expect(await phone.page.getByLabel(field).inputValue()).toBe('su al');
  },
);

scene(
  "Completing today's turn of a reminder leaves tomorrow's alone, also when it was done elsewhere",
  {
    as,
    ...atNoon,
    seed: {
      people,
      projects: [{ name: 'Shop', owner: as }],
      reminders: [{ title: 'Water the plants', owner: as, at: laterToday(), frequency: 'daily' }],
    },
  },
  async ({ phone, server }) => {
    await phone.go('/home');
    await phone.sees('1 left');
    await phone.wait(1500);
    const elsewhere = await server.signIn(as);
    const path = `/api/reminders/${server.ids.reminders['Water the plants']}/occurrences`;
    const [occurrence] = (await elsewhere.get(path)).body.items;
    const { revision } = occurrence.myRecipient;
    await elsewhere.post(`${path}/${occurrence._id}/complete`, { revision });

    const today = phone.page.getByText('Water the plants').first();
    await expect.poll(() => today.isVisible()).toBe(true);
    await phone.swipe('Reminder', { x: 120 });
    await phone.sees('Reminder completed');
    await phone.sees('Completed (1)');
    await phone.sees('Water the plants');
    const { items } = (await elsewhere.get(path)).body;
    const states = items.map(({ effectiveStatus }: { effectiveStatus: string }) => effectiveStatus);
    expect(states.filter((state: string) => state === 'completed')).toHaveLength(1);
  },
);

for (const [day, tasks] of Object.entries({
  'a day without tasks': [],
  'a day with a task': [{ title: 'Bake', dueDate: laterToday() }],
}))
  scene(
    `Without a connection home says that it lacks the reminders of ${day}`,
    {
      as,
      ...atNoon,
      route: '/home',
      seed: {
        people,
        projects: [{ name: 'Shop', owner: as, tasks }],
        reminders: [{ title: 'Water the plants', owner: as, at: laterToday() }],
      },
    },
    async ({ phone }) => {
      await phone.sees('Water the plants');
      await settle(phone.page);
      await phone.restart({ route: '/home', offline: true });
      // For today, and for tomorrow.
      const lacking = phone.page.getByText('Reminders could not be loaded.');
      await expect.poll(() => lacking.count()).toBe(2);
      await phone.missesText('Nothing planned for today.');
      await phone.missesText('All done');
      await phone.comeBack();
      await phone.sees('Water the plants');
      await phone.sees(`${tasks.length + 1} left`);
      expect(await lacking.count()).toBe(0);
    },
  );

scene(
  'Of a locked project, home shows its name where there is work, and its reminders',
  {
    as,
    ...atNoon,
    seed: {
      people,
      projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Paint', dueDate: laterToday() }] }],
      reminders: [
        { title: 'Buy paint', owner: as, at: laterToday(), source: { type: 'task', title: 'Paint' } },
      ],
    },
  },
  async ({ phone, server }) => {
    const web = await server.signIn(as);
    await web.put('/api/me/project-lock/pin', { pin: '1234' });
    await web.put(`/api/me/project-lock/projects/${server.ids.projects.Shop}`, { locked: true });
    await phone.go('/home');
    await phone.sees('Buy paint');
    await phone.sees('2 left');
    expect(await phone.page.getByText('Paint', { exact: true }).count()).toBe(0);
    const locked = phone.page.getByLabel('Shop, Locked');
    expect(await locked.getByRole('checkbox').count()).toBe(0);
    await phone.go('/calendar');
    await locked.tap();
    await phone.sees('Enter your PIN to open');
  },
);

scene(
  'The pages that home opens show all workspaces, whichever was chosen last',
  {
    as,
    ...atNoon,
    seed: {
      people,
      workspaces: [{ name: 'Mill', members: { [as]: 'owner' } }],
      projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Bake', dueDate: laterToday() }] }],
    },
  },
  async ({ phone }) => {
    await phone.go('/home');
    await phone.tap('Open menu');
    await phone.tap('Workspace');
    await phone.tap('Mill');
    await phone.page.waitForURL('**/workspaces/*');
    await phone.goBack();
    await phone.tap('See calendar');
    await phone.page.waitForURL('**/calendar');
    await phone.sees('Bake');
  },
);

scene(
  'In the morning home shows the new day',
  {
    as,
    seed: {
      people,
      projects: [
        {
          name: 'Shop',
          owner: as,
          tasks: [
            { title: 'Close the till', dueDate: due('11', '23:55') },
            { title: 'Bake', dueDate: due('12', '10:00') },
          ],
        },
      ],
    },
  },
  async ({ phone }) => {
    await openAt(phone, on('11', '23:50'));
    await phone.sees('Good evening, Ada');
    await phone.leaveApp();
    await phone.page.clock.setSystemTime(on('12', '08:00'));
    await phone.returnToApp();
    await phone.sees('Good morning, Ada');
    await phone.sees('Thursday, March 12');
    await phone.sees('Needs attention');
    await phone.sees('1 left');
  },
);

scene(
  "What was due yesterday and is put off in the morning stands on today's list",
  {
    as,
    seed: {
      people,
      projects: [{ name: 'Shop', owner: as }],
      reminders: [{ title: 'Call Mum', owner: as, at: due('11', '21:00') }],
    },
  },
  async ({ phone, server }) => {
    const morning = on('12', '08:00');
    await server.control.shiftClock(morning.getTime() - Date.now());
    await phone.page.clock.install({ time: morning });
    await phone.go('/home');
    await phone.tap('Snooze 15 min');
    await phone.missesText('REMINDER DUE');
    await phone.sees('Call Mum');
    await phone.sees('1 left');
    await phone.sees('08:15 AM');
  },
);

scene(
  'Whoever accepts an invitation before confirming their address is told so, and gets the link',
  {
    as,
    lang: 'pl',
    seed: {
      people: [
        { email: as, verified: false },
        { email: 'boss@example.com', fullName: 'Ines' },
      ],
      workspaces: [{ name: 'Mill', members: { 'boss@example.com': 'owner' }, invites: { [as]: 'member' } }],
      projects: [{ name: 'Shop', owner: as }],
    },
  },
  async ({ phone, server }) => {
    await phone.go('/home');
    const mailed = (await server.control.mails(as)).length;
    await phone.tap('Przyjmij');
    await phone.sees('Potwierdź adres e-mail');
    await phone.sees(/^Wysłaliśmy Ci link potwierdzający/);
    expect(await server.control.mails(as)).toHaveLength(mailed + 1);
    await server.control.verify(as);
    await phone.tap('Tamam');
    await settle(phone.page);
    await phone.tap('Przyjmij');
    await phone.sees('Przyjęto zaproszenie');
  },
);

scene(
  'An invitation whose answer got lost is settled by the next try',
  {
    as,
    seed: {
      people: [...people, { email: 'boss@example.com', fullName: 'Ines' }],
      workspaces: [{ name: 'Mill', members: { 'boss@example.com': 'owner' }, invites: { [as]: 'member' } }],
      projects: [{ name: 'Shop', owner: as }],
    },
  },
  async ({ phone, server }) => {
    await phone.go('/home');
    await phone.sees('Ines invited you to the Mill workspace');
    const path = '/api/me/workspace-invitations';
    await server.control.trouble({ path, method: 'PATCH', drop: 'after' });
    await phone.tap('Accept');
    await phone.sees("Couldn't respond to the invitation");
    await server.control.calm();
    // The card fades in again.
    await settle(phone.page);
    const workspaces = Promise.all(
      ['me', 'workspaces', 'me/workspace-filters'].map((path) =>
        phone.page.waitForResponse(`**/api/${path}`),
      ),
    );
    await phone.tap('Accept');
    await phone.sees('Invitation accepted');
    await workspaces;
    await phone.missesText('Ines invited you to the Mill workspace');
    await phone.tap('Open menu');
    await phone.tap('Workspace');
    await phone.sees('Mill');
    // The menu covers "Add", but a tap between two rows of the menu reaches the button.
    await settle(phone.page);
    const [add] = await placesOf(phone.page.getByLabel('Add', { exact: true }));
    const rows = await placesOf(phone.page.getByText(/^(Personal|Mill)$/));
    expect(rows).toHaveLength(2);
    const between = rows.reduce((sum, { y }) => sum + y / rows.length, 0);
    await phone.page.touchscreen.tap(add?.x ?? 0, between);
    await phone.sees('Checklist');
    await phone.missesText('Mill');
  },
);

scene(
  'The assistant is there for who tries it out, also while its bell rings',
  {
    as,
    seed: {
      people: [{ email: as, fullName: 'Ada Kaya', kelpoTester: true }, { email: 'ben@example.com' }],
      projects: [
        {
          name: 'Shop',
          owner: as,
          shares: { 'ben@example.com': ['view'] },
          tasks: [
            {
              title: 'Open',
              messages: [
                { from: 'ben@example.com', text: 'The key?', at: due('10', '08:00'), unreadBy: [as] },
              ],
            },
          ],
        },
      ],
    },
  },
  async ({ phone }) => {
    await phone.go('/home');
    const bell = phone.page.getByLabel('Bildirimler, 1');
    await bell.waitFor();
    await phone.tap('Talk to Kelpo');
    await phone.tap("What's on today?");
    await phone.sees("I'll be able to do this for you very soon. For now, this is a demo.");
    await phone.tap('Close');
    await phone.missesText('DEMO');
    // The bell never stops moving, and a plain tap would wait until it does.
    await bell.tap({ force: true });
    await phone.sees('The key?');
  },
);
