import { expect, test } from 'vitest';
import { avatarPerson } from './avatar-person';
import { pastelFor } from './pastel';

const ID = '0123456789abcdef01234567';

test.each([
  ['a text', 'Ada', 'Ada', 'Ada'],
  ['a bare id', ` ${ID}`, '', ''],
  ['nobody', null, '', ''],
  ['one of two names', { firstName: 'Ada', email: 'a@b.test' }, 'Ada', 'a@b.test'],
  ['a person inside a record', { name: 'Outer', user: { fullName: 'Ada' } }, 'Ada', 'Ada'],
  ['a record that names its user by id', { user: ID, email: 'a@b.test' }, 'a@b.test', 'a@b.test'],
])('the person of %s', (_case, user, name, colorKey) => {
  expect(avatarPerson(user)).toMatchObject({ name, colorKey });
});

test('colours come from the text alone', () => {
  const second = '#E2E4C9';
  expect(pastelFor('abc', false).bg).toBe(second);
  expect(pastelFor('ABC', false).bg).toBe(second);
  expect(pastelFor('', false).bg).toBe('#F4DCD3');
  // Long enough for the hash to pass 32 bits. The emoji must count as one character, not as two.
  expect(pastelFor('grace.hopper@example.test 😀', true)).toEqual({ bg: '#473D25', text: '#E6CF8F' });
});
