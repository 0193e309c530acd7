/*
 * Removing people is checked twice: first as a pure rule on a list of entries, then through
 * assignTask against a test server. The second test uses two sessions of the same user, so that
 * the project changes behind the phone's back.
 */
import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { withoutPeople } from './rules/inherited';

test('a person is taken away under any name, and nobody else', () => {
  const directory = [{ _id: 'm1', userId: 'marek', email: 'Marek@example.org' }];
  const entries = [
    'marek@example.org',
    { _id: 'x', userId: { _id: 'marek' } },
    { userId: 'olivia' },
    'deniz',
  ];
  // The first entry matches only through the directory, which ties the address to the id despite
  // its capital letter.
  expect(withoutPeople(entries, ['marek'], directory)).toEqual(['olivia', 'deniz']);
});

test('taking an inherited person away leaves whom others have added meanwhile', async () => {
  const people = ['olivia', 'marek', 'deniz'].map((name) => ({ email: `${name}@example.org` }));
  const [olivia, marek, deniz] = people.map(({ email }) => email) as [string, string, string];
  const phone = await startPhone({
    people,
    workspaces: [{ name: 'Bakery', members: { [olivia]: 'owner', [marek]: 'admin', [deniz]: 'member' } }],
    projects: [
      { name: 'Menu', owner: olivia, workspace: 'Bakery', assignees: [marek], tasks: [{ title: 'Soup' }] },
    ],
  });
  const { ids } = phone.server;
  const projectId = ids.projects.Menu!;
  await phone.signIn(olivia);
  // From here on the phone knows a project with one assignee, the one to be removed.
  await phone.app.refreshAppData({ filter: {}, force: true });

  const elsewhere = await phone.server.signIn(olivia);
  await elsewhere.put('/api/projects', { id: projectId, assignees: [ids.people[marek], ids.people[deniz]] });
  const { assignTask } = await import('./assign');
  const removedIds = [ids.people[marek]!];
  await assignTask(ids.tasks.Soup!, [], { projectId, removedIds, directory: [] });

  const { body } = await elsewhere.get(`/api/projects/${projectId}`);
  // Working from the phone's older list would have left nobody: one assignee minus that one.
  expect(body.assignees.map(({ _id }: { _id: string }) => _id)).toEqual([ids.people[deniz]]);
});
