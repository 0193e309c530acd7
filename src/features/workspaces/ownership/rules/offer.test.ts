import { expect, test } from 'vitest';
import type { WorkspaceMember } from '@/data/api';
import { confirmsName, heirs, offeredTo } from './offer';

const now = Date.parse('2026-05-01T12:00:00Z');

test.each([
  ['nobody', null, ''],
  ['no target', { expiresAt: '2027-01-01' }, ''],
  ['no end', { toUserId: 'a' }, 'a'],
  ['a whole record', { toUserId: { _id: 'a' }, expiresAt: '2026-05-01T12:00:01Z' }, 'a'],
  ['an offer that has just ended', { toUserId: 'a', expiresAt: '2026-05-01T12:00:00Z' }, ''],
  ['an end that is no date', { toUserId: 'a', expiresAt: 'soon' }, ''],
])('an ownership offer with %s', (_case, offer, target) => {
  expect(offeredTo(offer, now)).toBe(target);
});

test('only other active members can take over', () => {
  const member = (userId: string, more: Partial<WorkspaceMember> = {}) =>
    ({ _id: `m-${userId}`, userId, role: 'member', ...more }) as WorkspaceMember;
  const members = [
    member('owner', { role: 'owner' }),
    member('me', { role: 'admin' }),
    member('invited', { status: 'pending' }),
    member('', { user: undefined }),
    member('a'),
    member('', { user: { _id: 'b' }, status: 'active' }),
  ];
  expect(heirs(members, 'me').map(({ userId, user }) => userId || user?._id)).toEqual(['a', 'b']);
});

test('a workspace is deleted by its exact name', () => {
  expect(['Acme', ' Acme ', 'acme', ''].map((typed) => confirmsName(typed, 'Acme'))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});
