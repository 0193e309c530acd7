/*
 * Checks how `shownAssignees` resolves mixed entries against a small directory, drops repeats and
 * counts the people beyond the third.
 */
import { expect, test } from 'vitest';
import { type AssigneeEntry, shownAssignees } from './people';

/**
 * The capital letter in the address shows that matching ignores case.
 */
const ada = { _id: 'a1', email: 'Ada@example.org', fullName: 'Ada' };
/**
 * The id "b2" lies under `userId`, and the directory wraps this person in `user`, so a match needs
 * both levels to be followed.
 */
const bo = { userId: { _id: 'b2' }, email: 'bo@example.org', name: 'Bo' };
const users = [ada, { user: bo }];

test.each<[string, AssigneeEntry[], AssigneeEntry[]]>([
  ['an id and an address of one person', ['A1', 'ada@example.org'], [ada]],
  ['an id behind a record', [{ user: 'b2' }, { _id: 'x', userId: 'b2' }], [bo]],
  ['an unknown address', ['new@example.org'], [{ email: 'new@example.org' }]],
  ['ids that nobody knows', ['c3', { _id: 'c3' }, null], []],
  [
    'a record from outside the directory',
    [{ user: { id: 'd4', name: 'Deniz' } }],
    [{ id: 'd4', name: 'Deniz' }],
  ],
  ['names without an identity', [{ name: 'Kim' }, { name: 'Kim' }], [{ name: 'Kim' }, { name: 'Kim' }]],
])('A card shows %s', (_, values, shown) => {
  expect(shownAssignees(values, users)).toEqual({ shown, hidden: 0 });
});

test('More than three people are counted', () => {
  // "A1" repeats the first person, so five people remain: three shown and two hidden.
  const values = ['a1', 'b2', 'c@example.org', 'd@example.org', 'A1', 'e@example.org'];
  const { shown, hidden } = shownAssignees(values, users);
  expect([shown.length, hidden]).toEqual([3, 2]);
});
