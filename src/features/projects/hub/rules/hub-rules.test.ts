/*
 * Runs the rules of the hub on small made-up data: which records are shown, how cards are ordered
 * and counted, which workspaces are let in and what the search finds. The ordering and counting
 * tests share one content, built once when the module loads, so a record added there changes
 * several expectations. The search tests build their own through a helper that can shut one
 * project.
 */
import { expect, test } from 'vitest';
import type { AppData } from '@/data/app-data';
import { emptyData } from '@/data/app-data/scope';
import type { Checklist, Note, Project, Task, Workspace } from '@/data/records';
import { filterDataByWorkspaceAccess } from './access';
import { hubContent } from './content';
import { findRows, searchRows } from './search-rows';
import { cardKey, type HubOrder, hubCounts, orderedCards, workspaceCounts } from './views';

/**
 * Takes a single digit: 3 gives "2025-01-03", but 10 would give the invalid "2025-01-010".
 */
const day = (number: number) => `2025-01-0${number}T10:00:00.000Z`;
const me = { userId: 'me', email: 'me@example.org' };
const project = (_id: string, fields: Partial<Project> = {}): Project => ({ _id, name: _id, ...fields });
const note = (_id: string, fields: Partial<Note> = {}): Note => ({ _id, title: _id, ...fields });
const list = (_id: string, fields: Partial<Checklist> = {}): Checklist => ({ _id, fileName: _id, ...fields });
const task = (_id: string, fields: Partial<Task> = {}): Task => ({ _id, title: _id, ...fields });
const data = (fields: Partial<AppData>): AppData => ({ ...emptyData(), currentUser: me, ...fields });

const nothingHidden = () => false;
const order = (fields: Partial<HubOrder> = {}): HubOrder => ({
  pinned: { project: null, note: null, checklist: null },
  manualOrder: [],
  placements: [],
  ...fields,
});

/**
 * Two projects, two notes, a checklist and a task remain. "gone" is deleted, "inside" is shown on
 * the card of "garden", and "orphan" stands by itself because its project is deleted. The note
 * "old" is archived and "done" is completed. "own" was created by the user, whose address differs
 * only in case, and "away" belongs to an archived project.
 */
const mixed = hubContent(
  data({
    projects: [
      project('garden', { updatedAt: day(1), workspaceId: 'w' }),
      project('theirs', { ownerUserId: 'you' }),
      project('gone', { isDeleted: true }),
    ],
    archivedProjects: [project('old')],
    notes: [
      note('idea', { updatedAt: day(3) }),
      note('inside', { projectId: 'garden' }),
      note('orphan', { projectId: { _id: 'gone' }, updatedAt: day(2) }),
      note('old', { status: 'archived' }),
    ],
    checklists: [list('shopping', { updatedAt: day(4) }), list('done', { status: 'completed' })],
    assignedTasks: [
      task('dig', { createdByEmail: 'you@example.org' }),
      task('dig', { createdByEmail: 'you@example.org', updatedAt: day(5) }),
      task('own', { createdByEmail: 'Me@example.org' }),
      task('away', { createdByEmail: 'you@example.org', projectId: 'old' }),
    ],
  }),
  nothingHidden,
);

// In the second case both pins lack a manual rank, so the newer "orphan" precedes "garden". Then
// "idea" has rank 0 and "dig" rank 2; "project-x" matches no card but still takes rank 1.
// "shopping" and "theirs" share rank 3 and go by date. In the third case the placement of "garden"
// has no effect, as the card is pinned.
test.each([
  ['newest first, what has no time last', 'all', order(), 'dig shopping idea orphan garden theirs'],
  [
    'pinned cards first, then those of the old order',
    'all',
    order({
      pinned: { project: 'garden', note: 'orphan', checklist: null },
      manualOrder: ['note-idea', 'project-x', 'assigned-task-dig'],
    }),
    'orphan garden idea dig shopping theirs',
  ],
  [
    'placed cards stand in their places, behind the pinned ones',
    'all',
    order({
      pinned: { project: 'garden', note: null, checklist: null },
      placements: [
        { key: 'theirs', position: 0 },
        { key: 'garden', position: 4 },
      ],
    }),
    'garden theirs dig shopping idea orphan',
  ],
  [
    'no pins among notes',
    'notes',
    order({ pinned: { project: null, note: 'orphan', checklist: null } }),
    'idea orphan',
  ],
  ['what others own and have assigned', 'assigned', order(), 'dig theirs'],
] as const)('%s', (_, view, its, ids) => {
  expect(
    orderedCards(mixed, view, its)
      .map(({ _id }) => _id)
      .join(' '),
  ).toBe(ids);
});

test('counts', () => {
  expect(hubCounts(mixed)).toEqual({ all: 6, assigned: 2 });
  // The four are "theirs", "idea", "orphan" and "shopping". The assigned task isn't counted here,
  // so the sum is 5 and not 6.
  expect(workspaceCounts(mixed)).toEqual({ w: 1, personal: 4 });
  // The note "inside" is missing among the loose notes but appears as a preview of its project.
  expect(mixed.linkedPreviews.get('garden')).toHaveLength(1);
  expect(mixed.assignedTasks.map(cardKey)).toEqual(['assigned-task-dig']);
});

test('a workspace page shows what lies in joined workspaces, in none, or is assigned', () => {
  const workspaces = [
    { _id: 'joined', name: 'A', type: 'company' },
    { _id: 'asked', name: 'B', type: 'company', membership: { role: 'member', status: 'Pending' } },
  ] satisfies Workspace[];
  // "foreign" drops out because its workspace is still pending; "given" lies in the same one and
  // stays through its assignee.
  const shown = filterDataByWorkspaceAccess(
    data({
      projects: [
        project('here', { workspaceId: 'joined' }),
        project('loose'),
        project('foreign', { workspaceId: 'asked' }),
        project('given', { workspaceId: 'asked', assignees: ['me'] }),
      ],
    }),
    workspaces,
  );
  expect(shown.projects.map(({ _id }) => _id)).toEqual(['here', 'loose', 'given']);
});

/**
 * Returns each hit as "title (meta)", in the order of the rows. `shut` is the id of the one
 * project whose content is hidden.
 */
function find(query: string, { shut = '' } = {}) {
  const isHidden = (id: string) => id === shut;
  const all = data({
    projects: [project('garden', { name: 'Bahçe' }), project('safe', { name: 'Kasa' })],
    archivedProjects: [project('old', { name: 'Eski' })],
    notes: [note('idea', { title: 'Fikir', richContent: '<b>gizli</b>&nbsp;yer', projectId: 'safe' })],
    checklists: [list('todo', { fileName: 'Görev listesi' })],
    tasksByProject: {
      garden: [
        task('dig', { title: 'Kaz', priority: 'urgent' }),
        task('deep', { title: 'Derin', parentId: 'dig' }),
        task('nameless', { title: '', parentId: 'unknown' }),
      ],
      safe: [task('code', { title: 'Gizli kod' }), task('dig', { title: 'Kaz', priority: 'urgent' })],
      old: [task('past', { title: 'Geçmiş', description: 'gorev' })],
    },
    assignedTasks: [
      task('dig', { title: 'Kaz', priority: 'urgent', projectId: 'garden' }),
      task('given', { title: 'Çit', projectId: 'theirs', projectName: 'Komşu' }),
    ],
  });
  const rows = searchRows(hubContent(all, isHidden));
  return findRows(rows, query).map(({ title, meta }) => `${title} (${meta})`);
}

// "gorev" finds the checklist by its name and "past" by its description, but not the other tasks:
// the label "Görev" is part of `meta`, which isn't searched. "dig" stands in two projects and
// among the assigned tasks, yet is found once, under the first project.
test.each([
  ['gorev', ['Görev listesi (Checklist)', 'Geçmiş (Eski · Görev)']],
  ['ACİL', ['Kaz (Bahçe · Görev)']],
  ['  ', []],
  ['ESKİ', ['Eski (Arşivdeki proje)', 'Geçmiş (Eski · Görev)']],
  ['derin', ['Derin (Bahçe › Kaz · Alt görev)']],
  ['cit', ['Çit (Komşu · Görev)']],
  ['gizli', ['Fikir (Kasa · Not)', 'Gizli kod (Kasa · Görev)']],
  [
    'bahce',
    [
      'Bahçe (Proje)',
      'Kaz (Bahçe · Görev)',
      'Derin (Bahçe › Kaz · Alt görev)',
      'İsimsiz görev (Bahçe · Alt görev)',
    ],
  ],
])('searching for "%s"', (query, found) => {
  expect(find(query)).toEqual(found);
});

// Hiding takes the notes and tasks of the project out of the content before rows are made, while
// the project itself keeps its row.
test('what lies in a shut project is not found, the project is', () => {
  expect(find('gizli', { shut: 'safe' })).toEqual([]);
  expect(find('kasa', { shut: 'safe' })).toEqual(['Kasa (Proje)']);
});
