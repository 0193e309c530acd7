import { expect, test } from 'vitest';
import type { Id } from '../../records';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

/** Ada's house, which Bob works on too. */
async function open(as: string): Promise<Phone> {
  const house = {
    name: 'House',
    owner: ADA,
    workspace: 'Mill',
    requireTaskApproval: true,
    shares: { [BOB]: ['view' as const, 'edit' as const] },
    tasks: [{ title: 'Roof', checklists: [{ fileName: 'Tools', items: [{ text: 'Saw', doneBy: [ADA] }] }] }],
  };
  const phone = await startPhone({
    people: [{ email: ADA }, { email: BOB }],
    workspaces: [{ name: 'Mill', members: { [ADA]: 'owner', [BOB]: 'member' } }],
    projects: [house],
    notes: [{ title: 'Plan', owner: ADA, workspace: 'Mill', shares: house.shares }],
  });
  await phone.signIn(as);
  await phone.app.refreshAppData({ force: true });
  return phone;
}

type Api = Phone['app']['api'];

test.each<['projects' | 'notes', string, (api: Api, id: Id) => Promise<unknown>, keyof Api]>([
  ['projects', 'House', (api, id) => api.deleteProject(id), 'restoreProject'],
  ['notes', 'Plan', (api, id) => api.updateNote(id, { status: 'archived' }), 'unarchiveNote'],
])(
  'of %s put away and taken back without a connection nobody is asked, though others change them meanwhile',
  async (kind, name, putAway, takeBack) => {
    const phone = await open(ADA);
    const id = phone.server.ids[kind][name]!;
    phone.goOffline();
    await putAway(phone.app.api, id);
    await (phone.app.api[takeBack] as (id: Id) => Promise<unknown>)(id);
    const bob = await phone.server.signIn(BOB);
    await bob.put(`/api/${kind}`, { id, name: 'Villa', title: 'Villa' });
    await phone.goOnline();
    expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
    const copy = await phone.app.refreshAppData({ force: true });
    expect(copy?.[kind]).toContainEqual(
      expect.objectContaining({ _id: id, isDeleted: false, isArchived: false }),
    );
  },
);

test('a list restored without a connection stands in its task, while the server still has it in the trash', async () => {
  const phone = await open(ADA);
  const { api } = phone.app;
  const { projects, checklists } = phone.server.ids;
  const listed = async () => (await api.getTasks(projects.House!))[0]?.linkedChecklists;
  await api.deleteChecklist(checklists.Tools!);
  phone.goOffline();
  await api.restoreChecklist(checklists.Tools!);
  await phone.server.control.trouble({ method: 'PATCH', path: '/api/checklists', status: 503 });
  await phone.goOnline();
  expect(await listed()).toMatchObject([{ fileName: 'Tools', done: 1, total: 1 }]);
});

test('work taken back from approval without a connection is not shown as submitted, nor does it stay so', async () => {
  const phone = await open(BOB);
  const { api } = phone.app;
  const id = phone.server.ids.tasks.Roof!;
  phone.goOffline();
  await api.updateTask({ id, status: 'done' });
  expect(await api.updateTask({ id, status: 'doing' })).toMatchObject({ reviewState: null });
  await phone.goOnline();
  expect(await api.updateTask({ id, status: 'done' })).toMatchObject({ reviewState: 'pending' });
  phone.goOffline();
  await api.updateTask({ id, status: 'done' });
  expect(await api.updateTask({ id, status: 'todo' })).toMatchObject({ reviewState: null });
  await api.updateTask({ id, status: 'doing' });
  await phone.goOnline();
  expect(await api.getTask(id)).toMatchObject({ status: 'doing', reviewState: null });
});
