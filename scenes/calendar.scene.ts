import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { touch } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { atNoon } from './steps/later-today.ts';

const as = 'ada@example.org';

/**
 * Monday to Friday in the middle of this month: a week of two months shows twice while one slides away. For phones
 * `atNoon`, wherever that is: there, this time of the day is on the same date.
 */
const week = Array.from({ length: 5 }, (_, day) => {
  const date = new Date();
  date.setUTCDate(15);
  date.setUTCDate(date.getUTCDate() - ((date.getUTCDay() + 6) % 7) + day);
  date.setUTCHours(11, 30, 0, 0);
  return date;
});
const seed: Seed = {
  people: [{ email: as }],
  projects: [
    {
      name: 'Garden',
      owner: as,
      createdAt: '2020-01-01T12:00:00.000Z',
      tasks: [{ title: 'Dig', startDate: week[0]?.toISOString(), dueDate: week[4]?.toISOString() }],
    },
  ],
};

const cellOf = (phone: Phone, day: Date) =>
  phone.page.getByLabel(new RegExp(`^${day.toLocaleDateString('en-US')}, \\d+ items$`));
const ringOf = (phone: Phone, day: Date) => cellOf(phone, day).locator('circle[stroke-width="3"]');

scene(
  'A task stands on each of its days, with a ring around the first and the last',
  { as, seed, ...atNoon, route: '/calendar' },
  async ({ phone, server }) => {
    for (const day of week) {
      await cellOf(phone, day).tap();
      await phone.page.getByLabel('Task: Dig').waitFor();
    }
    const rings = await Promise.all(week.map((day) => ringOf(phone, day).count()));
    expect(rings).toEqual([1, 0, 0, 0, 1]);
    // The finger sinks a little on its way.
    await touch(phone.page, cellOf(phone, week[2]!), { by: { x: -150, y: 25 } });
    await cellOf(phone, week[2]!).waitFor({ state: 'hidden' });

    const ada = await server.signIn(as);
    await ada.put('/api/tasks', { id: server.ids.tasks.Dig, status: 'done' });
    await phone.go('/calendar');
    await cellOf(phone, week[0]!).tap();
    await phone.page.getByLabel('Task: Dig').waitFor();
    await phone.tap('All');
    await phone.sees('There is no content for this day.');
    expect(await ringOf(phone, week[0]!).count()).toBe(1);
  },
);

scene(
  'What waits to be sent stays on the calendar while the server refuses to hear of it',
  // Too low for the whole sheet in which the dates are chosen.
  { as, seed, height: 480 },
  async ({ phone, server }) => {
    const { page } = phone;
    await phone.go(`/tasks/${server.ids.projects.Garden}`);
    await phone.sees('Dig');
    await phone.goOffline();
    await phone.tap(/^Add$/);
    await phone.tap(/^Task$/);
    await phone.type('New task name...', 'Seeds');
    await phone.tap('Create task');
    const row = page.locator('[data-row]').filter({ has: page.getByText('Seeds', { exact: true }) });
    await row.getByLabel('Open task menu').tap();
    await phone.tap(/^Date: /);
    await phone.tap('Save dates');
    await server.control.trouble({ method: 'POST', path: '/api/tasks', status: 500 });
    await phone.comeBack();
    await expect.poll(() => server.log()).toContain('500 POST /api/tasks');
    await phone.tap('Open menu');
    await phone.tap('Calendar');
    const read = () => server.log().then((log) => log.includes('includeReminders=true'));
    await expect.poll(read).toBe(true);
    await page.getByLabel('Task: Seeds').waitFor();
    await phone.goBack();
    await phone.sees('Seeds');
  },
);

scene(
  'A reminder that is set on a task opened from the calendar stands there when the user is back',
  { as, seed, ...atNoon, route: '/calendar' },
  async ({ phone }) => {
    await cellOf(phone, week[2]!).tap();
    await phone.tap('Task: Dig');
    await phone.tap('Open task menu');
    await phone.tap(/^Remind/);
    await phone.tap('Save');
    await phone.sees('Reminder saved');
    await phone.goBack();
    await phone.tap('Today');
    await phone.page.getByLabel('Task: Dig').waitFor();
  },
);

scene(
  'The calendar link is seen once, and works until it is turned off',
  { as, seed, route: '/profile/calendar' },
  async ({ phone }) => {
    await phone.tap('Create link');
    const url = (await phone.page.getByText(/^http.*\.ics$/).textContent()) ?? '';
    await phone.tap('Copy link');
    await phone.sees('Link copied');
    expect(await (await fetch(url)).text()).toContain('SUMMARY:Dig');

    await phone.go('/profile/calendar');
    await phone.sees('Calendar link is on');
    await phone.sees(/^For security, the link is shown only/);
    expect(await phone.page.getByText(/\.ics$/).count()).toBe(0);
    await phone.tap('Turn off link');
    await phone.sees('Turn off the calendar link?');
    await phone.tap('Turn off link');
    await phone.sees('Calendar link is off');
    expect((await fetch(url)).status).toBe(404);
  },
);
