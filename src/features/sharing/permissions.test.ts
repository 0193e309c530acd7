/*
 * Runs `withEdit` for a project through a table of cases: `before` and `keys` form the edit,
 * `held` is what the person has when it is saved, and `saved` is the exact list expected, order
 * included.
 */
import { expect, test } from 'vitest';
import type { ResourceAction } from '@/data/records';
import { withEdit } from './permissions';

type Rights = ResourceAction[];
const guest: Rights = ['view', 'share'];
/**
 * Differs from `guest` only in "assign", the right that is tied to "share" on a project.
 */
const manager: Rights = ['view', 'share', 'assign'];

test.each<[string, { own: Rights; before: Rights; keys: Rights; held: Rights; saved: Rights }]>([
  [
    'what the sharer lacks stays',
    { own: guest, before: ['view'], keys: ['view'], held: ['edit', 'assign'], saved: ['edit', 'assign'] },
  ],
  [
    '"assign" comes with "share", if the sharer has it',
    { own: manager, before: ['view'], keys: guest, held: ['view'], saved: ['view', 'share', 'assign'] },
  ],
  [
    '"assign" goes with "share", even if the sharer lacks it',
    { own: guest, before: guest, keys: ['view'], held: manager, saved: ['view'] },
  ],
])('%s', (_, { own, before, keys, held, saved }) => {
  expect(withEdit('project', own, { before, keys }, held)).toEqual(saved);
});
