/*
 * Checks the rules for dragging rows as pure functions, without a screen. A small tree is turned
 * into rows, `moved` puts a row in its new place, and the rules read parent, owner and order from
 * the result. Holding still is tested with made-up times, so no test waits.
 */
import { expect, test } from 'vitest';
import type { Task } from '@/data/records';
import { sortTasks, topLevelTasks } from '@/data/tasks';
import { moved } from '@/ui/row-list/landing';
import { createDwell } from './dwell';
import { entriesAtDrop, linkedOwnerAtDrop, withDropped } from './linked-drop';
import { entriesOfOwner, type LinkedResourceEntry } from './linked-entries';
import { nestCandidate, readTaskDrop } from './task-drop';
import { indexTasks } from './task-index';
import { buildTreeRows } from './tree-rows';

const expandedTaskIds = new Set(['a']);

/**
 * Builds a, b and c at the top with a1 and a2 under a; `fields` overrides single tasks. Only a is
 * expanded.
 */
function tree(fields: Record<string, Partial<Task>> = {}) {
  const parents: Record<string, string> = { a1: 'a', a2: 'a' };
  const tasks = ['a', 'a1', 'a2', 'b', 'c'].map((_id, at) => ({
    _id,
    title: _id,
    order: at,
    parentId: parents[_id] ?? null,
    ...fields[_id],
  }));
  const index = indexTasks(tasks);
  const rows = buildTreeRows({
    index,
    rootTasks: sortTasks(topLevelTasks(tasks)),
    expandedTaskIds,
    selectedTaskIds: new Set(),
    // The project's own items are left out, so the rows start with task a.
    linkedEntriesOf: (owner) => (owner === 'project' ? [] : entriesOfOwner(index.get(owner))),
    showsCreateRoot: false,
  });
  return { index, rows, at: (key: string) => rows.findIndex((row) => row.key === key) };
}

const drop = (
  { index, rows }: ReturnType<typeof tree>,
  from: number,
  to: number,
  {
    dwellTarget = null,
    isAdministrator = true,
  }: { dwellTarget?: string | null; isAdministrator?: boolean } = {},
) => {
  // The rule expects the rows already moved, while `from` and `to` still tell whether the row
  // changed its place.
  const result = readTaskDrop({
    index,
    rows: moved(rows, from, to),
    from,
    to,
    dwellTarget,
    isAdministrator,
    expandedTaskIds,
  });
  return result && [result.id, result.parentId, result.parentChanged, result.orderedIds.join(' ')];
};

test('a dropped task gets its parent and its place from where it lies', () => {
  const rows = tree();
  // The rows are a a1 a2 b c.
  expect(drop(rows, 3, 1)).toEqual(['b', 'a', true, 'b a1 a2']);
  // Now a1 lies below b, which isn't expanded, so it takes b's parent, the top level.
  expect(drop(rows, 1, 3)).toEqual(['a1', '', true, 'a b a1 c']);
  expect(drop(rows, 4, 0)).toEqual(['c', '', false, 'c a b']);
  // Without administrator rights b keeps its parent. Among the top tasks it still follows a, so
  // the order stays a b c.
  expect(drop(rows, 3, 1, { isAdministrator: false })).toEqual(['b', '', false, 'a b c']);
  expect(drop(rows, 3, 3)).toBeNull();
  // A dwell target counts even if the row hasn't changed its place, and leaves the order empty.
  expect(drop(rows, 3, 3, { dwellTarget: 'a' })).toEqual(['b', 'a', true, '']);
  // The finished b stands last, so a1 lands behind c; b is left out of the order.
  expect(drop(tree({ b: { status: 'done' } }), 1, 3)).toEqual(['a1', '', true, 'a c a1']);
});

test('held still, a task may go under the one above the gap, unless it is there already', () => {
  const { index, rows } = tree();
  expect([0, 1, 2, 3, 4].map((spacer) => nestCandidate(index, rows, 4, spacer))).toEqual([
    ...[null, 'a', 'a1', 'a2', 'b'],
  ]);
  // The first gap is under a, already the parent of a1; in the next check, a can't go under its
  // own child.
  expect(nestCandidate(index, rows, 1, 1)).toBeNull();
  expect(nestCandidate(index, rows, 0, 1)).toBeNull();
});

test('a rest counts only after a movement, and a little trembling is no movement', () => {
  const dwell = createDwell(0);
  expect(dwell.look(0, 5000)).toBe('waiting');
  expect(dwell.look(9, 5100)).toBe('moving');
  // Steps of 8 are within the tolerance. Stillness counts from 5100, so 5799 is 699 ms and 5800 is
  // exactly the 700 needed.
  expect([dwell.look(1, 5200), dwell.look(9, 5799), dwell.look(4, 5800)]).toEqual([
    'waiting',
    'waiting',
    'resting',
  ]);
  expect(dwell.look(13, 5900)).toBe('moving');
});

test('a linked row belongs to what stands above it', () => {
  const linked = {
    linkedNotes: [{ _id: 'n', linkOrder: 0 }],
    linkedChecklists: [{ _id: 'c', linkOrder: 1 }],
  };
  const { rows, at } = tree({ a: linked });
  const note = at('linked:a:note:n');
  const swapped = moved(rows, note, note + 1);
  expect(linkedOwnerAtDrop(swapped, note + 1)).toBe('a');
  expect(entriesAtDrop(swapped, note + 1, 'a').map(({ item }) => item._id)).toEqual(['c', 'n']);
  // With nothing above it the note goes to the project; at the very end it stands below task c.
  expect(linkedOwnerAtDrop(moved(rows, note, 0), 0)).toBe('project');
  expect(linkedOwnerAtDrop(moved(rows, note, rows.length - 1), rows.length - 1)).toBe('c');
});

test('a drop beside a checklist that is being made leaves no stand-in, whatever becomes of that', () => {
  const note: LinkedResourceEntry = { type: 'note', item: { _id: 'note' } };
  const made: LinkedResourceEntry = { type: 'checklist', item: { _id: 'list' } };
  const shown = [note, { ...made, item: { _id: 'stand-in', _creating: true } }];
  expect(withDropped([made], note, shown)).toEqual([note, made]);
  // The note is already present and isn't added twice.
  expect(withDropped([made, note], note, shown)).toEqual([note, made]);
  expect(withDropped([], note, shown)).toEqual([note]);
});
