/*
 * Checks the order and the selection of stored items, and the search over them. Expected lists are
 * written as ids joined by spaces, so one string covers both which items remain and their order.
 */
import { expect, test } from 'vitest';
import type { AppData } from '@/data/app-data';
import { emptyData } from '@/data/app-data/scope';
import type { Checklist, Note, Project, Task } from '@/data/records';
import { findRows, searchRows } from './search-rows';
import { archivedItems, openItems, trashedItems } from './stored-items';

/**
 * Takes a single digit from 1 to 9: day(2) is 2025-01-02T10:00:00.000Z.
 */
const day = (number: number) => `2025-01-0${number}T10:00:00.000Z`;
const note = (_id: string, fields: Partial<Note> = {}): Note => ({ _id, title: _id, ...fields });
const data = (fields: Partial<AppData>): AppData => ({
  ...emptyData(),
  currentUser: { userId: 'me', email: 'me@example.org' },
  ...fields,
});
/**
 * Stands in for the PIN state: only the project safe is shut.
 */
const isShut = (id: string) => id === 'safe';
const ids = (items: readonly { _id: string }[]) => items.map(({ _id }) => _id).join(' ');

test('the archive shows what was archived last first, and nothing of a shut project', () => {
  const archive = data({
    archivedProjects: [
      { _id: 'shop', name: 'Shop', archivedAt: day(2), updatedAt: day(9) },
      { _id: 'safe', name: '' },
    ],
    archivedNotes: [
      note('undated'),
      note('idea', { updatedAt: day(4) }),
      note('secret', { archivedAt: day(8), projectId: { _id: 'safe' } }),
    ],
    archivedChecklists: [{ _id: 'list', fileName: 'List', archivedAt: day(3), updatedAt: day(1) }],
  });
  // The project is given as a plain id here and as an object in the secret note; both forms must
  // be recognized.
  const tasks: Task[] = [
    { _id: 'dig', title: 'Dig', archivedAt: day(3) },
    { _id: 'code', title: 'Code', archivedAt: day(7), projectId: 'safe' },
  ];
  // Idea has no archive time and counts by its update on day 4. List and dig tie on day 3 and keep
  // their order, resources before tasks. Shop counts as day 2 despite its update on day 9. The
  // shut project itself stays; only its contents, secret and code, are left out.
  expect(ids(openItems(archivedItems(archive, tasks), isShut))).toBe('idea list dig shop safe undated');
});

test('the trash shows what the user may delete and was not only given', () => {
  const effectivePermissions = ['edit', 'delete'] as Note['effectivePermissions'];
  const given = { effectivePermissions, sharedWith: ['me'] };
  const trash = data({
    trashNotes: [
      note('own', { effectivePermissions }),
      note('given', given),
      note('lent', { ...given, isOwnedByMe: true }),
      note('kept', { effectivePermissions: ['edit'] }),
    ],
    trashChecklists: [{ _id: 'list', fileName: 'List', effectivePermissions, updatedAt: day(1) }],
  });
  // Given is only shared and kept lacks the delete permission, so both drop out. Lent is shared
  // too, but marked as owned.
  expect(ids(trashedItems(trash))).toBe('list own lent');
});

test.each([
  ['IŞIK', 'lamp'],
  ['sut', 'list'],
  ['b>', ''],
  ['nameless', 'project'],
  ['  ', ''],
])('searching for "%s"', (query, found) => {
  const project: Project = { _id: 'project', name: '' };
  const checklist: Checklist = { _id: 'list', fileName: 'Market', items: [{ _id: 'a', text: 'Süt' }] };
  const items = archivedItems(
    data({
      archivedProjects: [project],
      archivedChecklists: [checklist],
      archivedNotes: [note('lamp', { richContent: '<b>ışık</b>&nbsp;' })],
    }),
    [],
  );
  const rows = searchRows(items, () => 'Nameless');
  expect(findRows(rows, query).map(({ id }) => id)).toEqual(found ? [found] : []);
});
