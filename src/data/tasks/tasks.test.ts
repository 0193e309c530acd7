import { expect, test } from 'vitest';
import type { Checklist, Note, Workspace } from '../records';
import { awayWithProject } from './away';
import {
  avatarColor,
  formatDate,
  initial,
  isAssignedByAnotherUser,
  isInsideVisibleProject,
  isResourceAssignedToUser,
  isResourceOwnedByUser,
  linkedPreviewsByProject,
  normalizeSearchText,
  resourceScopeLabel,
} from './index';

const ada = { userId: 'u1', email: 'Ada@example.org' };
const adaWithoutId = { email: ' ada@example.org ' };

test.each<[string, object, object, boolean]>([
  ['the same id', { ownerUserId: { _id: 'u1' } }, ada, true],
  [
    'another id, though the address is the same',
    { createdByUserId: 'u2', ownerEmail: ada.email },
    ada,
    false,
  ],
  [
    'the address of the embedded owner',
    { ownerId: { _id: 'u1', email: 'ADA@example.org' } },
    adaWithoutId,
    true,
  ],
  ['nothing on either side', {}, {}, false],
])('ownership is decided by %s', (_case, resource, user, expected) => {
  expect(isResourceOwnedByUser(resource, user)).toBe(expected);
});

test.each<[object, boolean]>([
  [{ isAssignedToMe: true }, true],
  [{ accessSource: 'ASSIGNED' }, true],
  [{ sharedWith: ['ADA@EXAMPLE.ORG'] }, true],
  [{ assignees: ['u1'] }, true],
  [{ assignees: [{ userId: { _id: 'u1' } }] }, true],
  [{ assignees: [{ user: { email: 'ada@example.org' } }] }, true],
  [{ assignees: [{ _id: 'entry', userId: 'u2' }, null], sharedWith: 'u1' }, false],
])('%j is assigned to Ada: %s', (resource, expected) => {
  expect(isResourceAssignedToUser(resource, ada)).toBe(expected);
});

test('a task without a known maker counts as given by somebody else', () => {
  expect(isAssignedByAnotherUser({}, ada.email)).toBe(true);
  expect(isAssignedByAnotherUser({ createdByEmail: ' ADA@example.org' }, 'ada@example.org')).toBe(false);
});

test('linked notes and checklists of a project, newest first', () => {
  const note = { _id: 'n', title: 'Plan', projectId: 'p', updatedAt: '2025-01-02' } as Note;
  const loose = { _id: 'loose', title: 'Loose' } as Note;
  const items = [
    { _id: '1', text: 'a', done: true },
    { _id: '2', text: 'b' },
  ];
  const checklist = { _id: 'c', fileName: 'List', total: 3, items, projectId: { _id: 'p' } } as Checklist;
  const counted = {
    ...checklist,
    _id: 'd',
    total: '7',
    completedCount: null,
    updatedAt: '2025-01-03',
  } as unknown as Checklist;
  const previews = linkedPreviewsByProject([loose, note], [checklist, counted]);
  expect([...previews.keys()]).toEqual(['p']);
  expect(previews.get('p')).toEqual([
    { id: 'd', type: 'checklist', title: 'List', total: 7, done: 0 },
    { id: 'n', type: 'note', title: 'Plan', total: 0, done: 0 },
    { id: 'c', type: 'checklist', title: 'List', total: 3, done: 1 },
  ]);
});

test('a record is labelled with its project, a task with its workspace', () => {
  const workspaces = [{ _id: 'w', name: 'Studio' }] as Workspace[];
  const record = { projectId: 'p', projectName: 'Move', workspaceId: { _id: 'w' } };
  expect(resourceScopeLabel(record, workspaces)).toBe('Move');
  expect(resourceScopeLabel({ ...record, type: 'task' }, workspaces)).toBe('Studio');
  expect(resourceScopeLabel({ workspaceId: 'other' }, workspaces)).toBeNull();
  expect(isInsideVisibleProject(record, new Set(['p']))).toBe(true);
  expect(isInsideVisibleProject({}, new Set(['']))).toBe(false);
});

test.each([
  ['active', false, false],
  ['active', true, false],
  ['archived', false, true],
  ['trashed', false, true],
  ['unknown', true, true],
  ['unknown', false, false],
])('a task of the %s project, marked as deleted: %s, is away: %s', (projectId, isDeleted, isAway) => {
  const isTaskAway = awayWithProject({
    projects: [{ _id: 'active' }],
    archivedProjects: [{ _id: 'archived' }],
    trashProjects: [{ _id: 'trashed' }],
  });
  expect(isTaskAway({ projectId, isDeleted })).toBe(isAway);
});

test('names, searches and dates', () => {
  expect(['', 'A', 'Ali', 'abcdefghij'].map(avatarColor)).toEqual(
    [0, 65, 38, 75].map((hue) => `hsl(${hue}, 55%, 42%)`),
  );
  expect([initial('  '), initial('ali'), initial('ışık')]).toEqual(['?', 'A', 'I']);
  expect(normalizeSearchText('  IŞIK Ğöç İ ')).toBe('isik goc i');
  expect([formatDate('2025-01-05T12:00:00'), formatDate('soon'), formatDate(null)]).toEqual([
    '5 Oca 2025',
    null,
    null,
  ]);
});
