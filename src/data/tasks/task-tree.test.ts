import { expect, test } from 'vitest';
import type { Task } from '../records';
import { childrenByParent, countSubtasks, orderedTaskPreviews, sortTasks, topLevelTasks } from './index';

const task = (_id: string, fields: object = {}) => ({ _id, title: _id, ...fields }) as Task;
const ids = (tasks: { _id: string }[]) => tasks.map(({ _id }) => _id).join(' ');

test.each<[string, Task[], string]>([
  ['done ones last', [task('a', { status: 'done', order: 1 }), task('b', { order: 5 })], 'b a'],
  ['order as text counts as none', [task('a', { order: '1' }), task('b', { order: 2 }), task('c')], 'b a c'],
  [
    'then priority, medium when unknown',
    [
      task('low', { priority: 'low' }),
      task('none'),
      task('high', { priority: 'high' }),
      task('odd', { priority: 'x' }),
    ],
    'high none odd low',
  ],
  [
    'then the due date, unreadable and missing ones last',
    [
      task('a'),
      task('b', { dueDate: '2025-02-01' }),
      task('c', { dueDate: 'soon' }),
      task('d', { dueDate: '2025-01-01T10:00Z' }),
    ],
    'd b a c',
  ],
])('sorts tasks: %s', (_case, tasks, expected) => {
  const before = ids(tasks);
  expect(ids(sortTasks(tasks))).toBe(expected);
  expect(ids(sortTasks([...tasks].reverse()))).toBe(expected);
  expect(ids(tasks)).toBe(before);
});

test('a subtask whose parent is elsewhere stands at the top', () => {
  const tasks = [task('child', { parentId: 'p' }), task('orphan', { parentId: { _id: 'gone' } }), task('p')];
  expect(ids(topLevelTasks(tasks))).toBe('orphan p');
  expect(countSubtasks(tasks, 'p')).toBe(1);
  expect(sortTasks(undefined)).toEqual([]);
});

test("two tasks that are each other's parent hang below a top task once, with what is below them", () => {
  const parents = { below: 'b', a: 'b', b: 'a', itself: 'itself', c: '' };
  const tasks = Object.entries(parents).map(([id, parentId]) => task(id, { parentId }));
  expect(ids(topLevelTasks(tasks))).toBe('c a itself');
  expect([...childrenByParent(tasks)].map(([id, children]) => `${id}: ${ids(children)}`)).toEqual([
    'b: below',
    'a: b',
  ]);
});

test('previews follow the tree and list every task once, cycles too', () => {
  const previews = orderedTaskPreviews(
    [
      task('x', { parentId: 'y', order: 8 }),
      task('y', { parentId: 'x', order: 9 }),
      task('c2', { parentId: 'p', order: 2 }),
      task('c1', { parentId: { _id: 'p' }, order: 1, title: '' }),
      task('p', { order: 3, status: 'done' }),
      task('g', { parentId: 'c1' }),
    ],
    'Untitled',
  );
  expect(previews.map(({ id, depth }) => `${id}:${depth}`).join(' ')).toBe('p:0 c1:1 g:2 c2:1 x:0 y:1');
  expect(previews[1]).toMatchObject({ title: 'Untitled', isSubtask: true, dueDate: null, done: false });
});

test('a preview shows the first image that there is', () => {
  const description =
    '__DESCV4__{"blocks":[{"text":"a"},{"type":"image"},{"type":"image","text":"/api/files/1"}]}';
  expect(orderedTaskPreviews([task('a', { description }), task('b')]).map(({ image }) => image)).toEqual([
    '/api/files/1',
    null,
  ]);
});
