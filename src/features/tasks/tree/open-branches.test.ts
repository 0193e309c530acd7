import { expect, test, vi } from 'vitest';
import { indexTasks } from '../rules/task-index';
import { createScreenState } from '../store/screen-state';
import type { TaskScreenValue } from '../TaskScreenContext';
import { toggleTaskOpen } from './open-branches';

vi.mock('react-native', () => ({ LayoutAnimation: { Types: {}, Properties: {}, configureNext: () => {} } }));

test('a tap that was waiting for a second one leaves a task open in which a note was begun meanwhile', () => {
  const index = indexTasks([{ _id: 'soup', title: 'Soup' }]);
  const screen = createScreenState('menu', false);
  const context = { screen, data: { getView: () => ({ index }) } } as unknown as TaskScreenValue;
  const isOpen = () => screen.get().expandedTaskIds.has('soup');
  screen.set({ expandedTaskIds: new Set(['soup']) });
  toggleTaskOpen(context, 'soup', false);
  expect(isOpen()).toBe(true);
  toggleTaskOpen(context, 'soup', true);
  expect(isOpen()).toBe(false);
});
