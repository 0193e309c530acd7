import { beforeEach, expect, test } from 'vitest';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
let phone: Phone;
let tablet: Awaited<ReturnType<Phone['server']['signIn']>>;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }],
    projects: [{ name: 'House', owner: ADA, tasks: [{ title: 'Roof' }] }],
    notes: [{ title: 'Plan', owner: ADA }],
    checklists: [{ fileName: 'Tools', owner: ADA, items: ['Saw'] }],
  });
  await phone.signIn(ADA);
  await phone.app.refreshAppData({ force: true });
  tablet = await phone.server.signIn(ADA);
  phone.goOffline();
});

type Fields = Record<string, unknown>;
type Kind = 'note' | 'task' | 'project' | 'checklist';

const RECORDS = { note: 'Plan', task: 'Roof', project: 'House', checklist: 'Tools' };
const idOf = (kind: Kind) => phone.server.ids[`${kind}s`][RECORDS[kind]]!;

const change = (kind: Kind, fields: Fields) => {
  const { api } = phone.app;
  const id = idOf(kind);
  if (kind === 'task') return api.updateTask({ id, ...fields });
  if (kind === 'project') return api.updateProject(id, fields);
  return kind === 'note' ? api.updateNote(id, fields) : api.updateChecklist(id, fields);
};
const changeElsewhere = (kind: Kind, fields: Fields) =>
  tablet.put(`/api/${kind}s`, { id: idOf(kind), ...fields });
const present = async (kind: Kind): Promise<Fields> =>
  (
    await tablet.get(
      kind === 'task' || kind === 'project'
        ? `/api/${kind}s/${idOf(kind)}`
        : `/api/${kind}s?id=${idOf(kind)}`,
    )
  ).body;

test.each<[Kind, Fields, Fields]>([
  ['note', { title: 'Mine', richContent: 'Pages' }, { title: 'Theirs' }],
  ['task', { title: 'Mine', dueDate: '2030-05-01T00:00:00.000Z', priority: 'high' }, { title: 'Theirs' }],
  ['project', { name: 'Mine', description: 'Pages' }, { name: 'Theirs' }],
  ['checklist', { fileName: 'Mine', color: '#ff0000' }, { fileName: 'Theirs' }],
])("the server's version of a %s's name leaves all else that was written", async (kind, mine, theirs) => {
  await change(kind, mine);
  await changeElsewhere(kind, theirs);
  await phone.goOnline();
  expect(await phone.conflicts()).toMatchObject([{ fieldConflicts: Object.keys(theirs) }]);
  phone.goOffline();
  await phone.settle('server');
  await phone.restart();
  await phone.goOnline();
  expect(await present(kind)).toMatchObject({ ...mine, ...theirs });
  expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
});

test.each(['server', 'local'] as const)(
  'words written while the question stood are not replaced unseen by the %s version',
  async (choice) => {
    await change('task', { title: 'Mine', description: 'Pages' });
    await changeElsewhere('task', { title: 'Theirs' });
    await phone.goOnline();
    phone.goOffline();
    await change('task', { description: 'Words' });
    await expect(phone.settle(choice)).rejects.toThrow('Network request failed');
    await phone.goOnline();
    await phone.settle(choice);
    expect(await present('task')).toMatchObject({ title: 'Theirs', description: 'Words' });
    expect(await phone.conflicts()).toMatchObject([{ fieldConflicts: ['description'] }]);
  },
);

test.each<[string, Fields, string[]]>([
  ['another field', { priority: 'high' }, []],
  ['the same field', { description: 'Words' }, ['description']],
])(
  'after a choice, a change of %s by others is asked about only if it contradicts',
  async (_case, later, asked) => {
    await change('task', { title: 'Mine', description: 'Pages' });
    await changeElsewhere('task', { title: 'Theirs' });
    await phone.goOnline();
    phone.goOffline();
    await phone.settle('server');
    await changeElsewhere('task', later);
    await phone.goOnline();
    expect(await present('task')).toMatchObject({ title: 'Theirs', description: 'Pages', ...later });
    expect((await phone.conflicts()).flatMap(({ fieldConflicts }) => fieldConflicts)).toEqual(asked);
  },
);

test("the phone's version replaces nothing that it only repeats", async () => {
  await change('task', { title: 'Mine', description: '' });
  await changeElsewhere('task', { title: 'Theirs', description: 'Words' });
  await phone.goOnline();
  await phone.settle('local');
  expect(await present('task')).toMatchObject({ title: 'Mine', description: 'Words' });
});

test("the phone's version counts also where it is the one from before", async () => {
  await change('task', { status: 'done' });
  await change('task', { status: 'todo' });
  await changeElsewhere('task', { status: 'done' });
  await phone.goOnline();
  await phone.settle('local');
  expect([await present('task'), await phone.conflicts()]).toMatchObject([{ status: 'todo' }, []]);
});

test('after a choice without a connection, what is written next raises no question about own words', async () => {
  await change('task', { title: 'Mine' });
  await changeElsewhere('task', { title: 'Theirs' });
  await phone.goOnline();
  phone.goOffline();
  await phone.settle('local');
  await change('task', { description: 'Pages' });
  await phone.goOnline();
  expect(await present('task')).toMatchObject({ title: 'Mine', description: 'Pages' });
  expect(await phone.conflicts()).toEqual([]);
});
