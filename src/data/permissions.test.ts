import { expect, test } from 'vitest';
import * as permissions from './permissions';

const { hasPermissionMetadata, hasResourcePermission, RESOURCE_ACTIONS, ...predicates } = permissions;
type Permitted = permissions.Permitted;

const granted = (record: unknown) =>
  Object.entries(predicates)
    .filter(([, allows]) => allows(record as Permitted))
    .map(([name]) => name)
    .sort();

test.each<[string, unknown, string[]]>([
  ['no record', undefined, []],
  ['a record without a list', { accessSource: 'owner' }, []],
  ['a text in place of a list', { effectivePermissions: 'edit' }, []],
  ['an empty list', { effectivePermissions: [] }, []],
  ['names that match only nearly', { effectivePermissions: ['EDIT', ' edit'] }, []],
  [
    'ticking only',
    { effectivePermissions: ['checklist.complete'] },
    ['canCompleteChecklist', 'canMutateChecklistItems'],
  ],
  [
    'editing an assigned task',
    { effectivePermissions: ['edit'], accessSource: 'task_assignment' },
    ['canEditResource', 'canEditTaskContent', 'canMutateChecklistItems'],
  ],
  [
    'a project in full',
    { effectivePermissions: ['task.create', 'manage_permissions'] },
    ['canAdministerProjectTasks', 'canCreateProjectTasks', 'canManageResourcePermissions'],
  ],
  [
    'a project seen in a limited way',
    { effectivePermissions: ['task.create', 'manage_permissions'], limitedContext: true },
    ['canManageResourcePermissions'],
  ],
])('%s grants exactly what its list says', (_case, record, expected) => {
  expect(granted(record)).toEqual(expected);
});

test('an empty list is metadata, anything but a list is not', () => {
  const records = [{ effectivePermissions: [] }, {}, { effectivePermissions: {} }, null];
  expect(records.map((record) => hasPermissionMetadata(record as Permitted))).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
