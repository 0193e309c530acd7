import { beforeEach, describe, expect, test } from 'vitest';
import { type Series, timesFrom } from '../rules/reminders/recurrence.ts';
import type { Seed } from '../seed/types.ts';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const cleo = 'cleo@example.com';
const hour = 3_600_000;
const day = 24 * hour;
// A Thursday.
const nine = Date.parse('2026-06-04T09:00:00.000Z');

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let other: Device;
let time = nine;

beforeEach(async () => {
  time = nine;
  const seed: Seed = {
    people: [{ email: anna }, { email: ben }, { email: cleo }],
    workspaces: [
      { name: 'Acme', members: { [anna]: 'owner', [ben]: 'guest' } },
      { name: 'Club', members: { [anna]: 'owner', [cleo]: 'member' } },
    ],
    projects: [
      { name: 'Garden', owner: anna, workspace: 'Acme', tasks: [{ title: 'Dig', dueDate: iso(5 * hour) }] },
    ],
  };
  server = await startTestServer(seed, { clock: () => time });
  // The tokens must outlast the days that these tests skip.
  await server.control.setSessions({ accessTokenSeconds: (365 * day) / 1000 });
  phone = await server.signIn(anna);
  other = await server.signIn(ben);
});

const iso = (offset: number) => new Date(nine + offset).toISOString();
const at = (offset: number) => ({ mode: 'absolute', absolute: iso(offset), timeZone: 'UTC' });
const daily = { frequency: 'daily', interval: 1 };
const team = () => ({
  workspaceId: server.ids.workspaces.Acme,
  audience: { type: 'all', membershipPolicy: 'fixed' },
});

async function create(fields: object = {}) {
  const { status, body } = await phone.post('/api/reminders', {
    title: 'Water',
    timing: at(hour),
    ...fields,
  });
  expect(status).toBe(200);
  return body as { _id: string; __v: number };
}
const occurrences = async (id: string, who = phone) =>
  (await who.get(`/api/reminders/${id}/occurrences`)).body.items as {
    _id: string;
    scheduledAt: string;
    effectiveStatus: string;
    canComplete: boolean;
    myRecipient: { revision: number };
  }[];
const states = async (id: string, who = phone) =>
  (await occurrences(id, who)).map((row) => `${row.scheduledAt.slice(5, 13)} ${row.effectiveStatus}`);
const complete = async (id: string, occurrence: string, who = phone, revision = 0) => {
  const answer = await who.post(`/api/reminders/${id}/occurrences/${occurrence}/complete`, { revision });
  return answer.status === 200 ? 'done' : answer.body.code;
};
const show = async (id: string, who = phone) => (await who.get(`/api/reminders/${id}`)).body;

describe('the times of a series', () => {
  const first = (fields: Partial<Series>, start: string, from = start, count = 3) => {
    const series = { frequency: 'daily', interval: 1, timeZone: 'Europe/Warsaw', ...fields } as const;
    const found: string[] = [];
    for (const moment of timesFrom({ ...series, start: Date.parse(start) }, Date.parse(from))) {
      found.push(new Date(moment).toISOString().slice(0, 16));
      if (found.length === count) break;
    }
    return found;
  };

  test.each<[Partial<Series>, string, string[]]>([
    // The clock went back on the 25th.
    [{}, '2026-10-24T07:00Z', ['2026-10-24T07:00', '2026-10-25T08:00', '2026-10-26T08:00']],
    [
      { frequency: 'weekdays' },
      '2026-06-05T07:00Z',
      ['2026-06-05T07:00', '2026-06-08T07:00', '2026-06-09T07:00'],
    ],
    [
      { frequency: 'weekdays' },
      '2026-06-06T07:00Z',
      ['2026-06-08T07:00', '2026-06-09T07:00', '2026-06-10T07:00'],
    ],
    [
      { frequency: 'monthly' },
      '2026-01-31T08:00Z',
      ['2026-01-31T08:00', '2026-02-28T08:00', '2026-03-31T07:00'],
    ],
    [
      { frequency: 'lastDay', interval: 2 },
      '2026-06-04T07:00Z',
      ['2026-06-30T07:00', '2026-08-31T07:00', '2026-10-31T08:00'],
    ],
    // The last working day of that month had passed.
    [
      { frequency: 'lastBusinessDay' },
      '2026-05-30T07:00Z',
      ['2026-06-30T07:00', '2026-07-31T07:00', '2026-08-31T07:00'],
    ],
    [{ frequency: 'once' }, '2026-06-04T07:00Z', ['2026-06-04T07:00']],
    // Half past two is skipped in spring, on either side of Greenwich.
    [{}, '2026-03-28T01:30Z', ['2026-03-28T01:30', '2026-03-29T01:30', '2026-03-30T00:30']],
    [
      { timeZone: 'America/New_York' },
      '2026-03-07T07:30Z',
      ['2026-03-07T07:30', '2026-03-08T07:30', '2026-03-09T06:30'],
    ],
    // In autumn half past one comes twice, here the second time.
    [{ timeZone: 'America/New_York', frequency: 'once' }, '2026-11-01T06:30Z', ['2026-11-01T06:30']],
    // The next one is later than any date.
    [{ interval: 1e300 }, '2026-06-04T07:00Z', ['2026-06-04T07:00']],
  ])('%o from %s', (series, start, expected) => expect(first(series, start)).toEqual(expected));

  test('a late one is the same whether it is counted up to or not', () => {
    for (const frequency of [
      'daily',
      'weekly',
      'weekdays',
      'monthly',
      'yearly',
      'lastBusinessDay',
    ] as const) {
      const all = first({ frequency, interval: 3 }, '2020-02-29T07:00Z', '2020-02-29T07:00Z', 500);
      const late = all.filter((moment) => moment >= '2021-12').slice(0, 3);
      expect(first({ frequency, interval: 3 }, '2020-02-29T07:00Z', '2021-12-01T00:00Z')).toEqual(late);
    }
  });
});

test('an occurrence is open until it is done or the next one falls due', async () => {
  const { _id } = await create({ recurrence: daily });
  expect(await states(_id)).toEqual(['06-04T10 pending']);
  time = nine + day + 2 * hour;
  expect(await states(_id)).toEqual(['06-04T10 missed', '06-05T10 pending', '06-06T10 pending']);
  expect(await show(_id)).toMatchObject({
    myStatus: 'pending',
    isOverdue: true,
    scheduledAt: iso(day + hour),
    nextOccurrenceAt: iso(2 * day + hour),
  });

  const [missed, today] = await occurrences(_id);
  expect(await complete(_id, missed!._id)).toBe('OCCURRENCE_MISSED');
  expect(await complete(_id, today!._id, phone, 7)).toBe('REVISION_CONFLICT');
  expect(await complete(_id, today!._id)).toBe('done');
  expect(await complete(_id, today!._id, phone, 7)).toBe('OCCURRENCE_ALREADY_COMPLETED');
  expect(await show(_id)).toMatchObject({
    myStatus: 'pending',
    isOverdue: false,
    scheduledAt: iso(2 * day + hour),
  });

  const once = await create({ timing: at(2 * day) });
  const [only] = await occurrences(once._id);
  await complete(once._id, only!._id);
  expect(await show(once._id)).toMatchObject({ status: 'completed', myStatus: 'completed' });
});

test('an edit keeps what was done and moves what is open', async () => {
  const { _id, __v } = await create({ ...team(), recurrence: daily });
  time = nine + 2 * hour;
  const [today] = await occurrences(_id);
  await complete(_id, today!._id);
  const patch = (fields: object) => phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, ...fields });
  await patch({ title: 'Water well' });
  expect(await states(_id)).toEqual(['06-04T10 completed', '06-05T10 pending']);
  expect(await states(_id, other)).toEqual(['06-04T10 pending', '06-05T10 pending']);
  await patch({ timing: at(3 * hour) });
  expect(await states(_id)).toEqual(['06-04T10 completed', '06-04T12 pending']);

  const elsewhere = await server.signIn(anna);
  const stale = await elsewhere.patch(`/api/reminders/${_id}`, { baseRevision: __v, title: 'Old' });
  expect([stale.status, stale.body.code, stale.body.serverData.title]).toEqual([
    409,
    'REVISION_CONFLICT',
    'Water well',
  ]);
});

test('whoever is added to a series is asked from the next time on, but for a single one that is over too', async () => {
  const { Acme: workspaceId } = server.ids.workspaces;
  const series = await create({ workspaceId, recurrence: daily });
  const single = await create({ workspaceId });
  time = nine + day + 2 * hour;
  for (const { _id, __v } of [series, single])
    await phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, ...team() });
  expect(await states(series._id)).toEqual(['06-04T10 missed', '06-05T10 pending', '06-06T10 pending']);
  expect(await states(series._id, other)).toEqual(['06-06T10 pending']);
  expect(await states(single._id, other)).toEqual(['06-04T10 pending']);
});

test('a shared reminder is done once for all, a personal one by each', async () => {
  for (const completionMode of ['shared', 'individual']) {
    const { _id } = await create({ ...team(), completionMode });
    const [only] = await occurrences(_id);
    await complete(_id, only!._id);
    expect([completionMode, await states(_id, other)]).toEqual([
      completionMode,
      [`06-04T10 ${completionMode === 'shared' ? 'completed' : 'pending'}`],
    ]);
    const counts = completionMode === 'shared' ? [2, 0] : [1, 1];
    const { data } = (await phone.get(`/api/reminders/${_id}/progress`)).body;
    expect(data.map((row: { count: number }) => row.count)).toEqual(counts);
  }
});

test('only its people see a reminder, and only its creator changes it', async () => {
  const own = await create();
  const shared = await create(team());
  const titles = async (who: Device, query = '') =>
    (await who.get(`/api/reminders${query}`)).body.items.map((row: { _id: string }) => row._id);
  expect(await titles(other)).toEqual([shared._id]);
  expect((await other.get(`/api/reminders/${own._id}`)).status).toBe(403);
  expect((await other.delete(`/api/reminders/${shared._id}`)).status).toBe(403);
  expect(await titles(phone, `?workspaceId=${server.ids.workspaces.Acme}`)).toEqual([shared._id]);

  await phone.delete(`/api/workspaces/${server.ids.workspaces.Acme}/members/${server.ids.people[ben]}`);
  expect(await titles(other)).toEqual([]);
  const stranger = await server.signIn(cleo);
  const foreign = { title: 'Spam', timing: at(hour), ...team() };
  expect((await stranger.post('/api/reminders', foreign)).status).toBe(403);
  const aboutHidden = { ...foreign, source: { type: 'task', id: server.ids.tasks.Dig } };
  expect((await stranger.post('/api/reminders', aboutHidden)).status).toBe(403);
});

test('a reminder does not follow its note to people whom its creator has no part in', async () => {
  const { Acme, Club } = server.ids.workspaces;
  const note = (await phone.post('/api/notes', { title: 'Plan', workspaceId: Acme })).body;
  const share = { userIds: [server.ids.people[ben]], permissions: ['view'] };
  await phone.post(`/api/resources/note/${note._id}/shares`, share);
  const ask = { title: 'Ask', timing: at(hour), ...team(), source: { type: 'note', id: note._id } };
  const { _id } = (await other.post('/api/reminders', ask)).body;
  await phone.post(`/api/resources/note/${note._id}/transfer`, { targetWorkspaceId: Club });
  expect((await (await server.signIn(cleo)).get(`/api/reminders/${_id}`)).status).toBe(403);
  expect((await phone.get(`/api/reminders/${_id}`)).status).toBe(200);
});

test('a relative reminder follows the date of its task, and ends with the task', async () => {
  const id = server.ids.tasks.Dig;
  const { _id } = await create({
    source: { type: 'task', id },
    timing: { mode: 'sourceRelative', sourceRelative: { dateField: 'dueDate', offsetMinutes: -60 } },
  });
  expect(await states(_id)).toEqual(['06-04T13 pending']);
  await phone.put('/api/tasks', { id, dueDate: iso(day) });
  expect(await states(_id)).toEqual(['06-05T08 pending']);
  await phone.put('/api/tasks', { id, dueDate: null });
  expect(await states(_id)).toEqual([]);
  await phone.delete('/api/tasks', { id });
  expect((await show(_id)).status).toBe('cancelled');
  expect((await phone.get('/api/me/app-data?includeReminders=true')).body.reminders).toEqual({ items: [] });
});

test('a reminder that followed its task is told, though nobody asked for news between the move and its time', async () => {
  const id = server.ids.tasks.Dig;
  const timing = { mode: 'sourceRelative', sourceRelative: { offsetMinutes: -60 } };
  await create({ source: { type: 'task', id }, timing });
  const told = async () => (await phone.get('/api/notifications')).body.items.length;
  await phone.put('/api/tasks', { id, dueDate: iso(day) });
  await phone.put('/api/tasks', { id, title: 'Dig deep' });
  time = nine + day;
  // The reminder by the new date is due by now. It must be sent before the date moves again.
  await phone.put('/api/tasks', { id, dueDate: iso(3 * day) });
  expect(await told()).toBe(1);
  time = nine + 4 * day;
  expect(await told()).toBe(2);
  await phone.put('/api/tasks', { id, dueDate: iso(2 * day) });
  expect(await told()).toBe(2);
});

test('whoever has left a workspace hears no more of it', async () => {
  const source = { type: 'task', id: server.ids.tasks.Dig };
  await phone.put('/api/tasks', { id: source.id, assignees: [ben] });
  const timing = { mode: 'sourceRelative', sourceRelative: { offsetMinutes: -60 } };
  const { _id } = (await other.post('/api/reminders', { title: 'Mine', source, timing })).body;
  await other.post(`/api/tasks/${source.id}/review`, { action: 'submit' });
  await create(team());
  const before = (await other.get('/api/notifications')).body.items;
  await phone.delete(`/api/workspaces/${server.ids.workspaces.Acme}/members/${server.ids.people[ben]}`);
  await phone.put('/api/tasks', { id: source.id, dueDate: iso(day) });
  await phone.post(`/api/tasks/${source.id}/review`, { action: 'approve' });
  time = nine + 2 * hour;
  expect((await other.get('/api/notifications')).body.items).toEqual(before);
  expect(await states(_id, other)).toEqual(['06-04T13 pending']);
});

test('a date beyond all calendars stops nobody', async () => {
  const source = { type: 'task', id: server.ids.tasks.Dig };
  const timing = { mode: 'sourceRelative', sourceRelative: { offsetMinutes: 1.4e11 } };
  await create({ source, timing });
  await phone.put('/api/tasks', { id: source.id, dueDate: '9999-01-01' });
  expect((await other.get('/api/notifications')).status).toBe(200);
});

test('a range lists what was, what is next and what will come', async () => {
  const { _id } = await create({ ...team(), recurrence: daily });
  const [first] = await occurrences(_id);
  await complete(_id, first?._id ?? '');
  await create({ title: 'Far away', timing: at(30 * day) });
  time = nine + day;
  const { items } = (await phone.get(`/api/reminders?from=${iso(0)}&to=${iso(4 * day)}`)).body;
  expect(items).toHaveLength(1);
  expect(items[0]._id).toBe(_id);
  const rows = items[0].rangeOccurrences.map((row: Record<string, string>) =>
    [row.at?.slice(5, 13), row.status, row.projected, row.completedCount, row.recipientCount].join(' '),
  );
  expect(rows).toEqual([
    '06-04T10 completed false 1 2',
    '06-05T10 pending false 0 2',
    '06-06T10 pending true 0 2',
    '06-07T10 pending true 0 2',
  ]);
});

test('those who have it to do are told once when it falls due, its creator from the second time on', async () => {
  await create({ ...team(), recurrence: daily });
  const told = async (who: Device) => {
    await who.get('/api/notifications/state');
    return (await who.get('/api/notifications')).body.items.map((row: { type: string }) => row.type);
  };
  expect(await told(other)).toEqual([]);
  time = nine + 2 * hour;
  expect([await told(other), await told(other), await told(phone)]).toEqual([['reminder'], ['reminder'], []]);
  time = nine + 3 * day;
  expect([await told(other), await told(phone)]).toEqual([['reminder', 'reminder'], ['reminder']]);
});

test('a repeated creation makes one reminder, with the key in the body alone too', async () => {
  const first = await create({ clientOperationId: 'mobile-1' });
  expect(await create({ clientOperationId: 'mobile-1' })).toEqual(first);
  expect((await phone.get('/api/reminders')).body.items).toHaveLength(1);
});

describe('a new hour for a series', () => {
  const dayAndHour = (days: number, hours: number) => days * day + (hours - 9) * hour;
  const weekly = { frequency: 'weekly', interval: 1 };

  // What was done is done on the 4th, at ten. Then the series changes on `now`.
  test.each<[string, { now: number; before?: object; after: object | object[] }, string[]]>([
    [
      'that is over already does not ask again for what was done',
      { now: dayAndHour(0, 14), after: { timing: at(2 * hour) } },
      ['04T10 completed', '05T11 pending'],
    ],
    [
      'rings again if it is still to come',
      { now: dayAndHour(0, 14), after: { timing: at(6 * hour) } },
      ['04T10 completed', '04T15 pending'],
    ],
    [
      'that is taken back asks for nothing',
      { now: dayAndHour(0, 14), after: [{ timing: at(6 * hour) }, { timing: at(0) }] },
      ['04T10 completed', '05T09 pending'],
    ],
    [
      'leaves yesterday done',
      { now: dayAndHour(1, 8), after: { timing: at(2 * hour) } },
      ['04T10 completed', '05T11 pending'],
    ],
    [
      "keeps today's open, even if that hour is over",
      { now: dayAndHour(1, 8), after: { timing: at(-2 * hour) } },
      ['04T10 completed', '05T07 pending', '06T07 pending'],
    ],
    [
      "moves today's open one, and asks for no day before it",
      { now: dayAndHour(1, 12), after: { timing: at(6 * hour) } },
      ['04T10 completed', '05T15 pending'],
    ],
    [
      'late in the evening does not ask again for what was done in the morning',
      { now: dayAndHour(0, 23.5), after: { timing: at(14 * hour) } },
      ['04T10 completed', '05T23 pending'],
    ],
    [
      'or none any more leaves what was done',
      { now: dayAndHour(1, 12), after: { recurrence: { frequency: 'once', interval: 1 } } },
      ['04T10 completed'],
    ],
    [
      'and more days make up no missed ones',
      { now: dayAndHour(3, 12), before: weekly, after: { recurrence: daily } },
      ['04T10 completed', '08T10 pending'],
    ],
    [
      'asks once more of what does not repeat',
      {
        now: dayAndHour(0, 14),
        before: { frequency: 'once', interval: 1 },
        after: { timing: at(2 * hour) },
      },
      ['04T10 completed', '04T11 pending'],
    ],
  ])('%s', async (_, { now, before = daily, after }, expected) => {
    const { _id, __v } = await create({ recurrence: before });
    time = nine + 2 * hour;
    const [first] = await occurrences(_id);
    await complete(_id, first!._id);
    time = nine + now;
    for (const fields of [after].flat())
      await phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, ...fields });
    expect((await states(_id)).map((row) => row.slice(3))).toEqual(expected);
  });

  test.each([2, 0])(
    'that is over already, %i hours after nine, asks only those who have not done it',
    async (hours) => {
      const { _id, __v } = await create({ ...team(), recurrence: daily });
      time = nine + 5 * hour;
      const [today] = await occurrences(_id);
      await complete(_id, today!._id);
      await phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, timing: at(hours * hour) });
      expect(await show(_id)).toMatchObject({ scheduledAt: iso(day + hours * hour), isOverdue: false });
      expect(await show(_id, other)).toMatchObject({ scheduledAt: iso(hours * hour), isOverdue: true });
      const [open] = await occurrences(_id, other);
      expect(await complete(_id, open!._id, other)).toBe('done');
    },
  );

  test('or another title, days after it was cancelled, asks for today, but for no day before', async () => {
    const { _id, __v } = await create({ recurrence: daily });
    time = nine + 2 * hour;
    await phone.delete(`/api/reminders/${_id}`, { baseRevision: __v });
    time = nine + 4 * day + 2 * hour;
    await phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, title: 'Water again' });
    expect(await states(_id)).toEqual(['06-08T10 pending', '06-09T10 pending']);
  });

  test('can be corrected, and still asks for no day before', async () => {
    const { _id, __v } = await create({ recurrence: daily });
    time = nine + 2 * day + 3 * hour;
    for (const hours of [6, 5]) {
      await phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, timing: at(hours * hour) });
      expect(await states(_id)).toEqual([`06-06T${9 + hours} pending`]);
    }
  });
});

test('an early alert that was put off makes nothing overdue before its time', async () => {
  const { _id } = await create({ timing: at(day) });
  const [only] = await occurrences(_id);
  const body = { revision: 0, snoozedUntil: iso(hour) };
  await phone.post(`/api/reminders/${_id}/occurrences/${only!._id}/snooze`, body);
  time = nine + 2 * hour;
  expect((await show(_id)).isOverdue).toBe(false);
  time = nine + day + 1;
  expect((await show(_id)).isOverdue).toBe(true);
});

test('whoever sees one task of a project can be reminded of the project, and learns nothing else of it', async () => {
  const source = { type: 'project', id: server.ids.projects.Garden };
  const mine = { title: 'Garden', timing: at(hour), source };
  const stranger = await server.signIn(cleo);
  expect((await stranger.post('/api/reminders', mine)).status).toBe(403);
  await phone.put('/api/projects', { id: source.id, dueDate: iso(3 * day) });
  await phone.put('/api/tasks', { id: server.ids.tasks.Dig, assignees: [cleo] });
  const { body } = await stranger.post('/api/reminders', mine);
  expect(body).toMatchObject({ nextOccurrenceAt: iso(hour), recipientCount: 1 });
  const timing = { mode: 'sourceRelative', sourceRelative: { offsetMinutes: 0 } };
  const { body: following } = await stranger.post('/api/reminders', { ...mine, timing });
  expect(following.nextOccurrenceAt).toBeNull();
  expect((await stranger.post('/api/reminders', { ...mine, ...team() })).status).toBe(422);
});

describe('reminders of what lies in the trash', () => {
  const trash = (kind: string, id?: string) => phone.delete(`/api/${kind}`, { id });
  const restore = (kind: string, id?: string) => phone.patch(`/api/${kind}`, { id, action: 'restore' });
  const titles = async (who = phone) =>
    (await who.get('/api/reminders')).body.items.map(({ title }: { title: string }) => title).sort();

  test('are on no list, and ring for nobody until it is restored', async () => {
    const { projects, tasks } = server.ids;
    const note = (await phone.post('/api/notes', { title: 'Plan', projectId: projects.Garden })).body;
    const list = (await phone.post('/api/checklists', { title: 'Buy', items: [{ text: 'Seeds' }] })).body;
    const itemId = list.items[0]._id;
    await create({ title: 'project', source: { type: 'project', id: projects.Garden } });
    await create({ title: 'task', ...team(), source: { type: 'task', id: tasks.Dig }, recurrence: daily });
    await create({ title: 'note', source: { type: 'note', id: note._id } });
    await create({ title: 'item', source: { type: 'checklistItem', id: list._id, itemId } });
    await create({ title: 'nothing' });

    await trash('projects', projects.Garden);
    await trash('checklists', list._id);
    // The project's note still stands among the notes.
    expect(await titles()).toEqual(['note', 'nothing']);
    expect((await phone.get('/api/me/app-data?includeReminders=true')).body.reminders.items).toHaveLength(2);
    time = nine + 3 * day;
    expect((await other.get('/api/notifications')).body.items).toEqual([]);
    await restore('projects', projects.Garden);
    await restore('checklists', list._id);
    expect(await titles()).toEqual(['item', 'note', 'nothing', 'project', 'task']);
    expect((await other.get('/api/notifications')).body.items).toEqual([]);
    time = nine + 4 * day;
    expect((await other.get('/api/notifications')).body.items).toHaveLength(1);
  });

  test('are joined by those for the members of a deleted workspace', async () => {
    const { workspaceId } = team();
    await create({ title: 'team', ...team(), recurrence: daily });
    await create({ title: 'task', source: { type: 'task', id: server.ids.tasks.Dig }, recurrence: daily });
    await create({ title: 'own', workspaceId });
    await phone.post(`/api/workspaces/${workspaceId}/delete`, { confirmName: 'Acme' });
    expect(await titles()).toEqual(['own']);
    time = nine + 3 * day;
    expect((await phone.get('/api/notifications')).body.items).toEqual([]);
    await phone.post(`/api/workspaces/${workspaceId}/restore`);
    expect(await titles()).toEqual(['own', 'task', 'team']);
    expect((await phone.get('/api/notifications')).body.items).toEqual([]);
  });

  test.each([
    ['a series goes on', daily, ['06-04T10 pending', '06-07T10 pending']],
    ['one that had its time is still open', undefined, ['06-05T10 pending']],
  ])('%s once it is restored', async (_, recurrence, expected) => {
    const source = { type: 'project', id: server.ids.projects.Garden };
    const { _id, __v } = await create({ source, recurrence, timing: at(hour + (recurrence ? 0 : day)) });
    const rename = () => phone.patch(`/api/reminders/${_id}`, { baseRevision: __v, title: 'Late' });
    time = nine + 2 * hour;
    await trash('projects', source.id);
    expect((await occurrences(_id)).some(({ canComplete }) => canComplete)).toBe(false);
    expect((await rename()).status).toBe(422);
    time = nine + 2 * day + 2 * hour;
    await restore('projects', source.id);
    expect(await states(_id)).toEqual(expected);
    expect((await rename()).status).toBe(200);
    expect(await states(_id)).toEqual(expected);
  });

  test.each([
    ['late, if that was put there by mistake', 2 * hour, 1],
    ['no more after a day', hour + day + 1, 0],
  ])('that had their time there are told of %s', async (_, restored, told) => {
    await create({ ...team(), source: { type: 'project', id: server.ids.projects.Garden } });
    await trash('projects', server.ids.projects.Garden);
    time = nine + restored;
    expect((await other.get('/api/notifications')).body.items).toEqual([]);
    await restore('projects', server.ids.projects.Garden);
    for (const _poll of [1, 2]) expect((await other.get('/api/notifications')).body.items).toHaveLength(told);
  });
});
