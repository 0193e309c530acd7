/*
 * A small project of two tasks is searched by title, person and blank text, and two lists of
 * people are merged into one directory. The names of the found ids show who counts for one task
 * and who for all.
 */
import { expect, test } from 'vitest';
import { mergeDirectoryUsers } from '@/data/people/people-directory';
import { searchableTasks, searchTasks } from './results';

const texts = { untitled: 'Untitled', project: 'Menu', task: 'task', subtask: 'subtask' };

test('a task is found by its title and by its people, whom every task of the project shares', () => {
  const searchable = searchableTasks({
    projectId: 'p',
    tasks: [
      { _id: 'a', title: 'IŞIK' },
      { _id: 'b', title: '', parentId: 'a', assignees: ['u2'] },
    ],
    projectAssignees: [{ _id: 'u3', email: 'deniz@example.org' }],
    directory: [
      { _id: 'u1', fullName: 'Olivia', role: 'admin' },
      { _id: 'u2', name: 'Marek' },
    ],
    texts,
  });
  const found = (query: string) => searchTasks(query, searchable).map(({ id }) => id);
  // "isik" finds the title in Turkish capitals. The admin and the project's assignee find both
  // tasks, the task's own assignee just "b".
  expect(['isik', 'untitled', 'marek', 'olivia', 'deniz@', ' ', 'nothing'].map(found)).toEqual([
    ['a'],
    ['b'],
    ['b'],
    ['a', 'b'],
    ['a', 'b'],
    [],
    [],
  ]);
  expect(searchTasks('marek', searchable)[0]?.meta).toBe('Menu · subtask');
});

test('the directory has one entry for each person, the newest', () => {
  const users = mergeDirectoryUsers(
    [{ _id: 'u1', name: 'Old' }, { email: 'x@example.org' }, {}],
    [{ role: 'admin', user: { _id: 'u1', name: 'New' } }],
  );
  // The role from around the user record is kept, and the entry without any id or address is
  // dropped.
  expect(users).toEqual([
    { _id: 'u1', name: 'New', role: 'admin', user: expect.anything() },
    { email: 'x@example.org' },
  ]);
});
