/*
 * Checks which notes `linkCandidates` offers for a query in a given language, comparing their ids
 * in order.
 */
import { expect, test } from 'vitest';
import type { Note, Task } from '@/data/records';
import { linkCandidates } from './candidates';

const task = { _id: 't1' } as Task;
/**
 * `linked-here` is already on the task, `read-only` lacks the right to edit in its own workspace,
 * and `away` lacks the right to transfer from another one.
 */
const notes = [
  { _id: 'here', title: 'Rye', workspaceId: 'w', effectivePermissions: ['edit'], projectId: 'other' },
  {
    _id: 'linked-here',
    title: 'Rye',
    workspaceId: 'w',
    effectivePermissions: ['edit'],
    taskId: { _id: 't1' },
  },
  { _id: 'read-only', title: 'Rye', workspaceId: 'w', effectivePermissions: ['view', 'resource.transfer'] },
  { _id: 'away', title: 'Rye', workspaceId: { _id: 'x' }, effectivePermissions: ['edit'] },
  { _id: 'movable', title: 'Simit', workspaceId: 'x', effectivePermissions: ['resource.transfer'] },
  { _id: 'untitled', title: '', workspaceId: 'w', effectivePermissions: ['edit'] },
] as unknown as Note[];

// A blank query is trimmed to nothing and matches even the empty title. Turkish rules turn 'SİMİT'
// into 'simit'.
test.each([
  [' ', 'en', ['here', 'movable', 'untitled']],
  ['RYE', 'en', ['here']],
  ['SİMİT', 'tr', ['movable']],
] as const)('for %j in %s the picker offers %o', (query, language, ids) => {
  const found = linkCandidates(notes, { task, workspaceId: 'w', query, language });
  expect(found.map(({ _id }) => _id)).toEqual(ids);
});
