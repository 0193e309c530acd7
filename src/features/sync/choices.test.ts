import { expect, test } from 'vitest';
import type { SyncConflict } from '@/data/sync';
import { choicesFor } from './choices';
import { conflictTitle } from './conflict-texts';

const MADE_HERE = 'local:task:1234567890';

const conflict = (conflict_type: string, fields: Partial<SyncConflict> = {}) =>
  ({
    resource_type: 'task',
    conflict_type,
    safeMerge: null,
    serverData: null,
    localData: {},
    ...fields,
  }) as SyncConflict;

test.each<[string, SyncConflict, string]>([
  ['a change that the rules refuse', conflict('validation_conflict'), 'server local'],
  ['a note that is gone', conflict('deleted_on_server', { resource_type: 'note' }), 'server copy'],
  [
    'a note that is too long',
    conflict('validation_conflict', {
      resource_type: 'note',
      localData: { richContent: 'x'.repeat(50_001) },
    }),
    'server local',
  ],
  [
    'a new task whose parent is gone',
    conflict('deleted_on_server', { resource_id: MADE_HERE }),
    'server local',
  ],
  [
    'a new task whose project was given up',
    conflict('dependency_conflict', {
      resource_id: MADE_HERE,
      localData: { projectId: 'local:project:1234567890' },
    }),
    'server',
  ],
  [
    'new items of a list that is gone',
    conflict('deleted_on_server', { resource_type: 'checklist', localData: { items: [] } }),
    'server copy',
  ],
  [
    'words in a list that is closed to the user',
    conflict('permission_revoked', { resource_type: 'checklist', localData: { items: [{ text: 'Milk' }] } }),
    'server copy',
  ],
  [
    'a list that is closed to the user, who has only moved and coloured what others wrote',
    conflict('permission_revoked', {
      resource_type: 'checklist',
      baseData: { items: [{ _id: 'a', text: 'Milk' }] },
      localData: { items: [{ _id: 'a', text: 'Milk', color: 'red' }] },
    }),
    'server',
  ],
  ['a task that is gone', conflict('deleted_on_server'), 'server'],
  ['a record closed to the user', conflict('permission_revoked', { serverData: {} }), 'server'],
  [
    'a new project in a workspace where the user may make none any more',
    conflict('permission_revoked', { resource_type: 'project', resource_id: MADE_HERE }),
    'server local',
  ],
  ['changes of different fields', conflict('revision_conflict', { safeMerge: {} }), 'merge server local'],
])('there is a way out of %s', (_case, given, expected) => {
  expect(
    choicesFor(given)
      .map(({ resolution }) => resolution)
      .join(' '),
  ).toBe(expected);
});

test('a conflict bears the name of its record, else its kind', () => {
  const checklist = conflict('x', { resource_type: 'checklist', localData: { fileName: 'Packing' } });
  expect(conflictTitle(checklist)).toBe('Packing — Çakışma');
  expect(conflictTitle({ ...checklist, localData: {} })).toBe('Checklist — Çakışma');
  expect(conflictTitle(conflict('x', { baseData: { title: 'Soup' } }))).toBe('Soup — Çakışma');
});
