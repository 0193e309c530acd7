import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { createMenuOptions } from '../create/options';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

test('whoever has a single task of a project opens it without a connection, and can add to it', async () => {
  const tasks = [{ title: 'Pipes', assignees: [BOB] }, { title: 'Paint' }];
  const phone = await startPhone({
    people: [{ email: ADA }, { email: BOB }],
    workspaces: [{ name: 'Builders', members: { [ADA]: 'owner', [BOB]: 'member' } }],
    projects: [{ name: 'Bathroom', owner: ADA, workspace: 'Builders', tasks }],
  });
  await phone.signIn(BOB);
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  const { createTaskStore } = await import('./task-store');
  const store = createTaskStore(phone.server.ids.projects.Bathroom!);
  await store.open();
  const { state, project, index } = store.getView();
  expect([state, project?.name, index.tasks.map(({ title }) => title)]).toEqual([
    'ready',
    'Bathroom',
    ['Pipes'],
  ]);
  const [task] = index.tasks;
  const place = { depth: 0, project, entries: [], isTrash: false };
  expect(createMenuOptions({ ...place, task })).toEqual(['note', 'checklist', 'link']);
  expect(createMenuOptions(place)).toEqual(['reminder']);
});
