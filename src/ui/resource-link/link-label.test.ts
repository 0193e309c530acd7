import { expect, test } from 'vitest';
import { linkLabelOf, linkText } from './link-label';

const params = {
  projectId: ['p1', 'p2'],
  projectName: 'Menu',
  taskId: 't1',
  taskTitle: 'Buy flour',
  from: 'tasks',
};
const menu = {
  projectId: 'p1',
  projectName: 'Menu',
  taskId: undefined,
  taskTitle: null,
  returnToTasks: false,
};

test.each([
  ['a note of nothing', {}, {}, null],
  ['a project without a name', { projectId: 'p1' }, {}, null],
  ['a project', { projectId: { _id: 'p1' }, projectName: 'Menu' }, {}, menu],
  ['a loaded note without a task', { projectName: 'Menu' }, params, { ...menu, returnToTasks: true }],
  ['nothing loaded', null, params, { ...menu, taskId: 't1', taskTitle: 'Buy flour', returnToTasks: true }],
  ['a task without a title', { ...menu, taskId: 't1', taskTitle: '' }, {}, { ...menu, taskId: 't1' }],
])('The link of %s', (_, resource, route, link) => {
  expect(linkLabelOf(resource, route)).toEqual(link);
});

test('The link names the task behind the project', () => {
  expect(linkText({ projectName: 'Menu', taskTitle: 'Buy flour' })).toBe('Menu › Buy flour');
  expect(linkText(menu)).toBe('Menu');
});
