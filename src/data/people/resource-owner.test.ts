import { expect, test } from 'vitest';
import { isOwnedByAnotherUser, ownerDisplayName } from './resource-owner';

const me = { userId: 'me', email: 'Me@example.org' };

test.each([
  ['ids decide', { ownerUserId: 'you', ownerEmail: 'me@example.org' }, true],
  ['an embedded owner', { createdByUserId: { _id: 'me' } }, false],
  ['addresses decide without an id', { createdByEmail: ' ME@example.org' }, false],
  ['another address', { createdByEmail: 'you@example.org' }, true],
  ['an unknown owner', {}, false],
])('%s', (_, record, isAnothers) => {
  expect(isOwnedByAnotherUser(record, me)).toBe(isAnothers);
});

test('the owner is named by the record, the reference or the list of people', () => {
  const members = [{ user: { _id: 'you', fullName: 'Ada' } }, { email: 'BEN@example.org', fullName: 'Ben' }];
  const name = (record: object) => ownerDisplayName(record, members, 'somebody');
  expect(name({ ownerName: 'Olivia', ownerUserId: 'you' })).toBe('Olivia');
  expect(name({ ownerUserId: { _id: 'x', fullName: 'Xu' } })).toBe('Xu');
  expect(name({ ownerUserId: 'you' })).toBe('Ada');
  expect(name({ ownerEmail: 'ben@example.org ' })).toBe('Ben');
  expect(name({})).toBe('somebody');
});
