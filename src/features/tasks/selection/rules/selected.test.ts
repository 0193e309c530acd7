/*
 * A branch three levels deep and a task with a missing parent show how selected tasks are reduced
 * and linked items counted.
 */
import { expect, test } from 'vitest';
import type { Task } from '@/data/records';
import { linkedCounts } from '../../rules/linked-counts';
import { indexTasks } from '../../rules/task-index';
import { topSelected } from './selected';

const index = indexTasks([
  { _id: 'bake', linkedNotes: [{}] },
  { _id: 'buns', parentId: 'bake', linkedChecklists: [{}, { isDeleted: true }] },
  { _id: 'glaze', parentId: { _id: 'buns' }, linkedNotes: [{}] },
  { _id: 'left', parentId: 'gone' },
] as Task[]);

test('only the uppermost of the selected tasks are acted on', () => {
  // "glaze" falls away although "buns" between it and "bake" isn't selected. "gone" isn't a task,
  // so "left" stays.
  const selected = topSelected(index, new Set(['glaze', 'bake', 'left', 'gone']));
  expect(selected.map(({ _id }) => _id)).toEqual(['bake', 'left']);
});

test('a warning counts what hangs on the whole branch, once', () => {
  // "buns" lies within "bake" and adds nothing more. The deleted checklist counts.
  expect(linkedCounts(index, ['bake', 'buns'])).toEqual({ notes: 2, checklists: 2 });
  expect(linkedCounts(index, ['glaze', 'gone'])).toEqual({ notes: 1, checklists: 0 });
});
