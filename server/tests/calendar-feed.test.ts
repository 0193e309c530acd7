import ICAL from 'ical.js';
import { expect, test } from 'vitest';
import { startTestServer } from '../testing.ts';

const [ADA, BO] = ['ada@example.org', 'bo@example.org'];
const longTitle = `Brot, Käse; "Öl" \\ ${'żółć 🥐 '.repeat(20)}\nund Wein`;
const on = (day: number, hour = 12) => new Date(2026, 2, day, hour).toISOString();

test('another calendar reads the dated, open tasks behind the link, until it is turned off', async () => {
  const { app, signIn } = await startTestServer({
    people: [{ email: ADA }, { email: BO }],
    projects: [
      {
        name: 'Party',
        owner: ADA,
        tasks: [
          { title: longTitle, startDate: on(30, 0), dueDate: on(31, 23) },
          { title: 'Sweep', dueDate: on(5) },
          { title: 'Done', dueDate: on(5), status: 'done' },
          { title: 'Some day' },
          { title: 'A slip of the pen', dueDate: '+020266-03-05T12:00:00.000Z' },
        ],
      },
      { name: 'Old', owner: ADA, isArchived: true, tasks: [{ title: 'Over', dueDate: on(5) }] },
      {
        name: 'Shared',
        owner: BO,
        tasks: [
          { title: 'For Ada', dueDate: on(6), assignees: [ADA] },
          { title: 'Only seen', dueDate: on(6), shares: { [ADA]: ['view'] } },
        ],
      },
    ],
  });
  const ada = await signIn(ADA);
  const path = '/api/me/calendar-feed';
  const read = (url: string) => app.request(new URL(url).pathname);
  expect((await ada.get(path)).body).toEqual({ active: false, createdAt: null });

  const old = (await ada.post(path)).body;
  const { url, createdAt } = (await ada.post(path)).body;
  expect((await ada.get(path)).body).toEqual({ active: true, createdAt });
  expect((await read(old.url)).status).toBe(404);

  const answer = await read(url);
  expect(answer.headers.get('Content-Type')).toContain('text/calendar');
  const text = await answer.text();
  expect(text.split('\r\n').filter((line) => Buffer.byteLength(line) > 75)).toEqual([]);
  const events = new ICAL.Component(ICAL.parse(text)).getAllSubcomponents('vevent').map((component) => {
    const { summary, startDate, endDate } = new ICAL.Event(component);
    return [summary, `${startDate}`, `${endDate}`, startDate.isDate];
  });
  expect(events.sort()).toEqual([
    [longTitle, '2026-03-30', '2026-04-01', true],
    ['For Ada', '2026-03-06', '2026-03-07', true],
    ['Sweep', '2026-03-05', '2026-03-06', true],
  ]);

  expect((await ada.delete(path)).body).toEqual({ active: false, createdAt: null });
  expect((await read(url)).status).toBe(404);
});
