import { expect, test } from 'vitest';
import type { Checklist, ChecklistProgress, Person } from '@/data/records';
import { completionActors } from './actors';
import type { ShownItem } from './item';
import { doneLast, inStoredOrder, parseOrder } from './order';
import { isValidProgress, progressByItemForMode } from './progress';
import { checklistRights } from './rights';
import { seenText } from './seen-text';

const item = (text: string, fields: Partial<ShownItem> = {}): ShownItem => ({
  _id: text,
  clientId: text,
  text,
  ...fields,
});
const [anna, ben] = ['anna', 'ben'].map((id): Person => ({ _id: id, fullName: id, email: `${id}@x.org` }));

test('items stand as this device has them, done ones last, and one just ticked keeps its place', () => {
  const items = [
    item('a'),
    item('b', { done: true, completionAnimating: true }),
    item('c', { done: true }),
    item('new', { _id: undefined }),
  ];
  const shown = doneLast(inStoredOrder(items, ['c', 'gone', 'b']));
  expect(shown.map(({ text }) => text)).toEqual(['b', 'a', 'new', 'c']);
  const stored = ['{"order":["b","a"],"madeOn":["a","b"]}', '["a"]', 'no order', null];
  expect(stored.map((text) => parseOrder(text).order)).toEqual([['b', 'a'], [], [], []]);
});

test.each([
  ['Oat milkk', 'Oat milk'],
  ['Oat mlk', 'Oat milk'],
  ['Milks', 'Milk'],
  ['', 'Oat milk'],
  ['Bread', 'Oat milk'],
])('whoever types “%s” has seen “%s”', (typed, seen) => {
  expect(seenText(typed, { opened: 'Milk', present: 'Oat milk' })).toBe(seen);
});

test('what the team has done counts where the items themselves say nothing', () => {
  const progress = {
    mode: 'shared',
    items: [{ itemId: 'a', done: true, completedByName: 'Anna' }],
    team: [
      { userId: 'ben', name: 'Ben', itemIds: ['a', 'b'] },
      { userId: 'cem', name: 'Cem', itemIds: ['b'], items: [{ itemId: 'c', done: false }, 'd'] },
    ],
  } as unknown as ChecklistProgress;
  const names = (mode: 'shared' | 'individual') =>
    [...progressByItemForMode(progress, mode).values()].map(
      ({ itemId, completedByName }) => `${itemId} ${completedByName}`,
    );
  expect(names('shared')).toEqual(['a Anna', 'b Ben', 'd Cem']);
  expect(names('individual')).toEqual(['a Anna']);
  expect(
    [1, 2].map((completionRevision) =>
      isValidProgress(progress, { completionMode: 'shared', completionRevision }),
    ),
  ).toEqual([true, false]);
});

test.each([
  ['shared', { completedByUserId: 'ben' }, ['ben']],
  ['shared', { completedByUserId: 'cem', completedByName: 'Cem' }, ['Cem']],
  ['shared', {}, ['?']],
  ['shared', { done: false }, []],
  ['individual', {}, ['anna']],
  ['individual', { completers: [{ userId: 'ben' }, { userId: 'cem', name: 'Cem' }] }, ['ben', 'Cem', 'anna']],
  ['individual', { done: false, completers: [] }, []],
] as const)('who completed an item, %s, %o', (mode, fields, names) => {
  const actors = completionActors(item('a', { done: true, ...(fields as Partial<ShownItem>) }), {
    mode,
    people: [anna!, ben!],
    team: [],
    viewer: anna!,
    unknownName: '?',
  });
  expect(actors.map(({ fullName }) => fullName)).toEqual(names);
});

test('who may edit a list deletes their own items, and its owner all', () => {
  const checklist = {
    ownerEmail: 'Anna@x.org',
    effectivePermissions: ['view', 'edit'],
  } as unknown as Checklist;
  const mayRemove = (user: Person, isReadOnly = false) =>
    ['ben@x.org', 'anna@x.org', ''].map((createdByEmail) =>
      checklistRights({ checklist, user, isReadOnly }).removeItem(item('a', { createdByEmail })),
    );
  expect(mayRemove(anna!)).toEqual([true, true, true]);
  expect(mayRemove(ben!)).toEqual([true, false, false]);
  expect(mayRemove(anna!, true)).toEqual([false, false, false]);
  expect(checklistRights({ checklist, user: ben! })).toMatchObject({ complete: false, changeMode: false });
});

test('a list that was made on this screen can be edited at once, but no longer once its rights are lost', () => {
  const mayEdit = (checklist: Checklist | null) =>
    checklistRights({ checklist, user: anna!, isNew: true }).edit;
  const lost = { ownerEmail: 'anna@x.org', effectivePermissions: [] } as unknown as Checklist;
  expect([mayEdit(null), mayEdit(lost)]).toEqual([true, false]);
});
