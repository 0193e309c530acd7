import { expect, test } from 'vitest';
import type { AssignedItem } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { type AssignedType, assignedItemsFromData } from './from-cache';
import { isActiveAssignment, keyOf, mergeUnique } from './item';
import { ownerLabel } from './owner';
import { searchAssigned } from './search';

const me = { _id: 'me', email: 'me@example.com' };
const item = (type: string, _id: string, fields = {}) => ({ type, _id, ...fields }) as AssignedItem;

const data = {
  projects: [
    { _id: 'p1', ownerUserId: 'olivia', workspaceId: 'w1' },
    { _id: 'mine', ownerUserId: { id: 'me' }, workspaceId: 'w1' },
  ],
  notes: [
    { _id: 'loose', createdByEmail: 'olivia@example.com' },
    { _id: 'own', createdByEmail: ' ME@example.com' },
    { _id: 'nobodys', workspaceId: { _id: 'w2' } },
    { _id: 'in-project', projectId: 'p1' },
    { _id: 'archived', status: 'archived' },
  ],
  checklists: [
    { _id: 'in-task', taskId: 't1' },
    { _id: 'completed', status: 'completed' },
    { _id: 'trashed', status: 'Trash' },
  ],
  assignedTasks: [
    { _id: 't1', projectId: 'elsewhere' },
    { _id: 't2', projectId: 'elsewhere', parentId: { _id: 't1' } },
    { _id: 't3', projectId: { _id: 'p1' } },
  ],
} as unknown as AppData;

test.each<[AssignedType, object, string[]]>([
  ['all', { personalOnly: false }, ['project:p1', 'note:loose', 'note:nobodys', 'task:t1']],
  ['note', { personalOnly: false }, ['note:loose', 'note:nobodys']],
  ['all', { personalOnly: false, workspaceId: 'w2' }, ['note:nobodys']],
  ['all', { personalOnly: true }, ['note:loose', 'task:t1']],
])('of type %s in the scope %o the phone knows %o', (type, scope, keys) => {
  const found = assignedItemsFromData(data, { personalOnly: false, ...scope, type, user: me });
  expect(found.map(keyOf)).toEqual(keys);
});

test('an item lies in the trash by its own word, else by that of its resource', () => {
  expect(isActiveAssignment({ resource: { status: 'TRASHED' } })).toBe(false);
  expect(isActiveAssignment({ isDeleted: false, resource: { isDeleted: true } })).toBe(true);
});

test('the newest comes first, and what was read last holds', () => {
  const [old, fresh, made] = ['2026-01-01', '2026-02-01', '2026-03-01'];
  const merged = mergeUnique(
    [item('note', 'a', { updatedAt: old }), item('task', 'a', { updatedAt: old }), item('note', 'b')],
    [item('note', 'a', { updatedAt: fresh }), item('note', 'c', { createdAt: made }), item('note', 'd')],
  );
  expect(merged.map(keyOf)).toEqual(['note:c', 'note:a', 'task:a', 'note:d', 'note:b']);
});

test('the owner is named by what the record says, else by the people known', () => {
  const people = [{ user: { _id: 'o', fullName: 'Olivia Hart' } }, { email: 'M@x.org', fullName: 'Marek' }];
  expect(ownerLabel(item('note', 'a', { ownerName: 'Olivia', ownerId: 'o' }), people)).toBe('Olivia');
  expect(ownerLabel(item('note', 'a', { ownerUserId: 'o' }), people)).toBe('Olivia Hart');
  expect(ownerLabel(item('note', 'a', { ownerEmail: 'm@x.org' }), people)).toBe('Marek');
  expect(ownerLabel(item('note', 'a'), people)).toBe('İçerik sahibi');
});

test('search reads through the markup, by Turkish letters', () => {
  const items = [
    item('note', 'n', { title: 'Liste', richContent: '<p>ACİL&nbsp;iş &amp; aş</p>' }),
    item('checklist', 'c', { fileName: 'Van', items: [{ text: 'Tent' }] }),
  ];
  expect(searchAssigned(items, ' <b>acil iş</b>', 'tr')).toEqual([{ id: 'n', type: 'note', title: 'Liste' }]);
  expect(searchAssigned(items, 'iş & aş', 'tr')).toHaveLength(1);
  expect(searchAssigned(items, 'tent', 'tr')).toEqual([{ id: 'c', type: 'checklist', title: 'Van' }]);
  expect(searchAssigned(items, '<p>', 'tr')).toEqual([]);
});
