import { expect, test } from 'vitest';
import type { WorkspaceFilter } from '@/data/api';
import type { Workspace } from '@/data/records';
import { createTargets, plainChoice, storedTargets } from './choices';

const all: WorkspaceFilter = { type: 'all', id: 'all', label: '' };
const [home, bakery, harbour] = createTargets([
  { _id: 'h', type: 'personal', name: '' },
  { id: 'b', type: 'company', name: 'Bakery' },
  { id: 'x', type: 'company', name: 'Harbour' },
]) as [never, never, never];

test.each([
  ['all of several', all, [home, bakery], null],
  ['all of one', all, [bakery], bakery],
  ['the personal one', { type: 'personal', label: '' }, [home, bakery], home],
  ['a company', { type: 'company', id: 'b', label: '' }, [home, bakery], bakery],
  ['a company that takes nothing', { type: 'company', workspaceId: 'z', label: '' }, [home, bakery], null],
  ['the same with one left', { type: 'company', workspaceId: 'z', label: '' }, [harbour], harbour],
] as const)('on show: %s', (_, filter, targets, choice) => {
  expect(plainChoice(targets, filter)).toBe(choice);
});

test('without an answer, guests are offered nothing', () => {
  const workspace = (_id: string, role: string) =>
    ({ _id, name: _id, type: 'company', membership: { role, status: 'active' } }) as Workspace;
  const ids = storedTargets([workspace('a', 'guest'), workspace('b', 'member')]).map(({ id }) => id);
  expect(ids).toEqual(['b']);
});
