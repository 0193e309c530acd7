import { expect, test } from 'vitest';
import { searchCandidates } from '../../teams/rules/people';
import { searchPeople } from './friends';

const people = ['IRMAK Demir', 'İpek Su'].map((fullName, index) => ({
  id: `f${index}`,
  userId: `u${index}`,
  user: { _id: `u${index}`, fullName, email: `mail${index}@example.com` },
}));

test('in other languages than Turkish, I is the capital of i', () => {
  expect(searchPeople(people, 'irmak', 'pl')).toHaveLength(1);
  expect(searchCandidates(people, 'irmak', 'en')).toHaveLength(1);
});

test.each([
  ['ırmak', ['f0'], ['f0']],
  ['irmak', [], []],
  [' ipek ', ['f1'], ['f1']],
  ['mail1', [], ['f1']],
  ['', ['f0', 'f1'], ['f0', 'f1']],
])('the search for "%s" knows the Turkish letters', (search, friends, candidates) => {
  expect(searchPeople(people, search, 'tr').map(({ id }) => id)).toEqual(friends);
  const found = searchCandidates(people, search, 'tr') as typeof people;
  expect(found.map(({ id }) => id)).toEqual(candidates);
});
