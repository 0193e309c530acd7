/*
 * Short strings become task lists, treeOf wraps them in an index and a default tree state, and
 * buildTreeRows turns that state into the flat rows that are checked by key or by field. The rules
 * on nesting, drop places and the order of linked items are checked with the same small helpers.
 * Nothing is rendered, so a failure here points at the rules and not at the screen.
 */
import { expect, test } from 'vitest';
import type { Task } from '@/data/records';
import { topLevelTasks } from '@/data/tasks';
import { entriesOfOwner, isLinkedResourceSlotOccupied, linkedEntries } from './linked-entries';
import { canNestUnder, parentAtDrop } from './nesting';
import { indexTasks } from './task-index';
import { buildTreeRows, keepRows, type TreeState } from './tree-rows';

/** "a a1<a a2<a" makes three tasks, two of them under the first. */
const tasksOf = (text: string): Task[] =>
  text.split(' ').map((word) => {
    // A word without "<" leaves parentId undefined, which becomes null and makes a top task.
    const [_id, parentId] = word.split('<');
    return { _id: _id!, title: _id!, parentId: parentId ?? null };
  });

const treeOf = (tasks: Task[], state: Partial<TreeState> = {}): TreeState => {
  // The index, the top tasks and the linked items must come from one list, or the rows would mix
  // tasks of different versions.
  const index = indexTasks(tasks);
  return {
    index,
    rootTasks: topLevelTasks(tasks),
    expandedTaskIds: new Set(),
    selectedTaskIds: new Set(),
    // Every owner but 'project' is a task id, so it can be looked up in the index.
    linkedEntriesOf: (owner) => (owner === 'project' ? [] : entriesOfOwner(index.get(owner))),
    showsCreateRoot: false,
    ...state,
  };
};

/**
 * The parent of "lost" isn't in the list. The subtasks of "a" stand last, so their place in the
 * rows can't come from the order of the list.
 */
const FAMILY = tasksOf('a b lost<gone under<lost a1<a a2<a deep<a1');

test('the rows stand in the order of the tree, and only open branches show', () => {
  const tasks = FAMILY.map((task) =>
    task._id === 'a'
      ? { ...task, linkedNotes: [{ _id: 'n' }], linkedChecklists: [{ _id: 'c', linkOrder: 0 }] }
      : task,
  );
  const keys = (state: Partial<TreeState>) => buildTreeRows(treeOf(tasks, state)).map(({ key }) => key);
  // A task whose parent is missing still shows, as a top task.
  expect(keys({})).toEqual(['a', 'b', 'lost']);
  // "deep" shows because both "a" and "a1" are open. The checklist has a number and so precedes
  // the note, and the create row stands between linked items and subtasks.
  const expandedTaskIds = new Set(['a', 'a1', 'lost']);
  expect(keys({ expandedTaskIds, createUnder: 'a', showsCreateRoot: true })).toEqual([
    'create:root',
    ...['a', 'linked:a:checklist:c', 'linked:a:note:n', 'create:a', 'a1', 'deep', 'a2'],
    ...['b', 'lost', 'under'],
  ]);
  // One selected task is enough to hide the linked rows of all tasks, while open branches still
  // show their subtasks.
  expect(keys({ expandedTaskIds, selectedTaskIds: new Set(['b']) })).toEqual([
    ...['a', 'a1', 'deep', 'a2', 'b', 'lost', 'under'],
  ]);
});

test('rows under a task just opened fade in one after another, and know their place on the branch line', () => {
  // Twelve subtasks are enough to reach the limit: the ninth has 8 × 30 = 240 ms, and the later
  // ones stay there.
  const tasks = tasksOf(`a b ${Array.from({ length: 12 }, (_, at) => `s${at}<a`).join(' ')}`);
  const state = treeOf(tasks, {
    expandedTaskIds: new Set(['a']),
    recentExpand: 'a',
  });
  const delays = (rows = buildTreeRows(state)) => rows.map(({ revealDelay }) => revealDelay);
  // The opened task itself and the next top task get no delay.
  expect(delays()).toEqual([
    undefined,
    ...[0, 30, 60, 90, 120, 150, 180, 210, 240, 240, 240, 240],
    undefined,
  ]);
  const later = buildTreeRows({ ...state, recentExpand: null });
  expect(delays(later).every((delay) => delay === undefined)).toBe(true);
  // Row 0 is "a", so row 11 is its subtask number 10 of 12, counted from 0. Row 13 is "b", a top
  // task, which has no place on a line.
  expect(later.slice(11, 14).map(({ branchIndex, branchCount }) => [branchIndex, branchCount])).toEqual([
    [10, 12],
    [11, 12],
    [undefined, undefined],
  ]);
});

test('a change gives new rows only where something has changed', () => {
  const expandedTaskIds = new Set(['a']);
  const before = buildTreeRows(treeOf(FAMILY, { expandedTaskIds }));
  const renamed = FAMILY.map((task) => (task._id === 'a1' ? { ...task, title: 'New' } : task));
  const after = keepRows(before, buildTreeRows(treeOf(renamed, { expandedTaskIds })));
  // Rows are compared by the identity of their task and root, so renaming "a" instead would renew
  // its whole branch.
  expect(after.filter((row, at) => row !== before[at]).map(({ key }) => key)).toEqual(['a1']);
});

test('a task may go where its lowest subtask stays within five levels, and never under itself', () => {
  // "a" to "e" fill all five levels. "pair" brings a child along: under "c" that child lands on
  // level 5, under "d" it would be on level 6.
  const index = indexTasks(tasksOf('a b<a c<b d<c e<d top pair child<pair'));
  const cases: [id: string, target: string, allowed: boolean][] = [
    ['top', '', true],
    ['top', 'd', true],
    ['top', 'e', false],
    ['pair', 'c', true],
    ['pair', 'd', false],
    ['b', 'b', false],
    ['b', 'd', false],
    ['top', 'unknown', false],
  ];
  for (const [id, target, allowed] of cases) {
    // The id and the target are compared too, so that a failure names its case.
    expect([id, target, canNestUnder(index, id, target)]).toEqual([id, target, allowed]);
  }
});

test('the place of a drop tells the new parent', () => {
  const expandedTaskIds = new Set(['a']);
  const tasks = [{ ...tasksOf('a')[0]!, linkedNotes: [{ _id: 'n' }] }, ...tasksOf('b a1<a')];
  const [a, note, a1, b] = buildTreeRows(treeOf(tasks, { expandedTaskIds }));
  // The moved row comes from a tree of its own and is found by identity, so the same object must
  // be put into each list.
  const moved = buildTreeRows(treeOf(tasksOf('x')))[0]!;
  const parent = (rows: (typeof a)[]) =>
    parentAtDrop(
      rows.map((row) => row!),
      rows.indexOf(moved),
      expandedTaskIds,
    );
  expect(parent([moved, a, note, a1, b])).toBe('');
  expect(parent([a, moved, note, a1, b])).toBe('a');
  expect(parent([a, note, moved, a1, b])).toBe('a');
  // Below the last subtask of an open branch a drop still belongs to that branch. It takes another
  // top task in between to leave it.
  expect(parent([a, note, a1, moved, b])).toBe('a');
  expect(parent([a, note, a1, b, moved])).toBe('');
});

test('linked items stand by their number, then by age; a note goes before a checklist', () => {
  const ids = (...lists: Parameters<typeof linkedEntries>) =>
    linkedEntries(...lists).map(({ item }) => item._id);
  expect(ids()).toEqual([]);
  expect(ids([{ _id: 'n', linkOrder: 1 }], [{ _id: 'c', linkOrder: 0 }])).toEqual(['c', 'n']);
  const text = '0' as unknown as number;
  const older = { createdAt: '2020-01-01T00:00:00Z' };
  const newer = { createdAt: '2021-01-01T00:00:00Z' };
  // A number stored as text doesn't count: otherwise the note would come first. So age decides.
  expect(ids([{ _id: 'n', linkOrder: text, ...newer }], [{ _id: 'c', ...older }])).toEqual(['c', 'n']);
  expect(ids([{ _id: 'n' }], [{ _id: 'c' }])).toEqual(['n', 'c']);

  const entries = linkedEntries([{ _id: 'n', isDeleted: true }]);
  // A deleted note still fills its slot, and a type that can't be linked counts as occupied.
  expect(['note', 'checklist', 'project'].map((type) => isLinkedResourceSlotOccupied(entries, type))).toEqual(
    [true, false, true],
  );
});
