import { describe, expect, test } from 'vitest';
import { NO_CHANGES, toggled, unmet, withChanges } from './chosen';
import { Directory } from './directory';
import { firstRows, type ListingInput, listPeople } from './listing';

const person = (id: string, fullName = id) => ({ _id: id, fullName, email: `${id}@example.com` });
const member = (id: string, role: 'owner' | 'member' = 'member') => ({
  _id: `membership-${id}`,
  userId: id,
  user: person(id),
  role,
  status: 'active',
});
const share = (id: string) => ({ userId: id, permissions: ['view' as const] });
const invitation = (email: string) => ({ _id: email, email, status: 'pending' as const });

const directory = new Directory([person('ben', 'Ben Directory'), { user: person('fay') }]);
const nobody: ListingInput = {
  directory,
  members: [],
  friends: [],
  shares: [],
  invitations: [],
  assigned: [],
  inherited: [],
  me: 'me',
  isSelection: false,
};
const listed = (input: Partial<ListingInput>) => {
  const { groups, invited } = listPeople({ ...nobody, ...input });
  return [
    ...groups.map(({ key, people }) => [key, ...people.map((one) => one.person.fullName ?? one.id)]),
    ['invited', ...invited.map((row) => row.email)],
  ];
};

describe('the people of a sheet', () => {
  test('stand once, by what they have and how they are known', () => {
    const input = {
      members: [member('me'), member('ann', 'owner'), member('ben'), member('cleo')],
      friends: [{ user: person('cleo') }, { user: person('fay') }],
      shares: [share('ben'), share('gus')],
      invitations: [invitation('FAY@example.com '), invitation('new@example.com')],
    };
    expect(listed(input)).toEqual([
      ['current', 'ann', 'Ben Directory', 'gus'],
      ['available', 'cleo'],
      ['friends', 'fay'],
      ['invited', 'new@example.com'],
    ]);
  });

  test('hold everybody who is assigned, known or not', () => {
    const assigned = ['gus', 'nobody@elsewhere.example'];
    expect(listed({ friends: [{ user: person('fay') }], assigned })).toEqual([
      ['current', 'gus', 'nobody@elsewhere.example'],
      ['friends', 'fay'],
      ['invited'],
    ]);
  });

  test('are all whom the opener knows while a selection is given its people', () => {
    expect(listed({ isSelection: true, assigned: ['ben'] })).toEqual([
      ['current', 'Ben Directory'],
      ['available', 'fay'],
      ['invited'],
    ]);
  });
});

test('the first rows of a long list reach over its groups, and the invited come last', () => {
  const members = [member('ann', 'owner'), member('ben'), member('cleo')];
  const invitations = ['x@example.com', 'y@example.com'].map(invitation);
  const listing = listPeople({ ...nobody, members, invitations });
  const counts = (rows: number) => {
    const { groups, invited } = firstRows(listing, rows);
    return [...groups.map(({ people }) => people.length), invited.length];
  };
  expect([1, 2, 4].map(counts)).toEqual([
    [1, 0],
    [1, 1, 0],
    [1, 2, 1],
  ]);
});

test('an entry stands for a known person, or for itself', () => {
  const entries = [' BEN@example.com', { _id: 'ben' }, { userId: { _id: 'fay' } }, 'x@elsewhere.example', ''];
  expect(directory.idsOf(entries)).toEqual(['ben', 'fay', 'x@elsewhere.example']);
});

test('what was chosen stays laid over a fresh list, and is let go once the list says the same', () => {
  let changes = toggled(['ann', 'ben'], NO_CHANGES, 'cleo', true);
  changes = toggled(['ann', 'ben'], changes, 'ben', false);
  expect(withChanges(['ann', 'ben', 'dora'], changes)).toEqual(['ann', 'dora', 'cleo']);
  expect(unmet(['ann', 'cleo'], changes)).toEqual(NO_CHANGES);
  expect(toggled(['ann', 'ben'], changes, 'ben', true)).toEqual({ added: ['cleo'], removed: [] });
});
