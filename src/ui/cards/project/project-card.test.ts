/*
 * Checks the rules behind a project card without rendering it: which menu entries appear, what
 * deleting runs, how waiting reviews are counted, and what the summary and the date say. Small
 * factories build a project, its handlers and a menu with full rights, and each test changes only
 * what it is about.
 */
import { expect, test, vi } from 'vitest';
import type { Project } from '@/data/records';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import { i18n } from '@/i18n';
import { lightColors } from '@/ui/theme/palettes';
import { projectCardActions } from './actions';
import { lastUpdatedText, type ProjectCardMode, pendingReviews, summaryRows } from './rules';

const project = (fields: Partial<Project> = {}): Project => ({ _id: 'p1', name: 'Menu', ...fields });
const handlers = () => ({
  onUnarchive: vi.fn(),
  onTrash: vi.fn(),
  onRestore: vi.fn(),
  onDeleteForever: vi.fn(),
  onAssign: vi.fn(),
  onTogglePin: vi.fn(),
});

/**
 * `changes` is spread last, so a case can also take a handler away by setting it to undefined.
 */
const actionsIn = (mode: ProjectCardMode, changes: object = {}) =>
  projectCardActions(
    {
      ...handlers(),
      project: project({ canReviewTasks: true, pendingReviewCount: 150 }),
      mode,
      isPinned: false,
      canEdit: true,
      canDelete: true,
      canAssign: true,
      isLocked: false,
      onAdmin: vi.fn(),
      onLock: vi.fn(),
      onClose: vi.fn(),
      ...changes,
    },
    i18n.t,
    lightColors,
  );
const keys = (actions: { key: string }[]) => actions.map(({ key }) => key);

// Each case gives the exact keys in order. In the last one, the unknown lock state drops `lock`,
// the missing right drops `assign` and the missing handler drops `delete`, which leaves
// `unarchive` and `close`.
test.each<[ProjectCardMode, object, string[]]>([
  ['active', {}, ['admin', 'lock', 'pin', 'assign', 'delete', 'close']],
  ['archive', {}, ['lock', 'assign', 'unarchive', 'delete', 'close']],
  ['trash', {}, ['restore', 'delete', 'close']],
  ['assigned', {}, ['admin', 'lock', 'assign', 'delete', 'close']],
  ['active', { canEdit: false, canDelete: false, canAssign: false }, ['admin', 'lock', 'pin', 'close']],
  ['trash', { canEdit: false, onDeleteForever: undefined }, ['close']],
  ['archive', { isLocked: null, canAssign: false, onTrash: undefined }, ['unarchive', 'close']],
])('The menu in "%s" with %o', (mode, changes, expected) => {
  expect(keys(actionsIn(mode, changes))).toEqual(expected);
});

test('Deleting runs the handler of the list it stands in', () => {
  // One set of mocks serves both modes. A single call of each shows that neither mode runs the
  // other's handler.
  const given = handlers();
  for (const mode of ['trash', 'archive'] as const) {
    actionsIn(mode, given)
      .find(({ key }) => key === 'delete')
      ?.onPress?.();
  }
  expect(
    [given.onDeleteForever, given.onTrash].map((handler) => vi.mocked(handler).mock.calls.length),
  ).toEqual([1, 1]);
});

test('Waiting reviews are counted for those who may approve', () => {
  // The admin entry comes first when it is there, and 150 waiting reviews are shortened to 99+.
  expect(actionsIn('active')[0]).toMatchObject({
    label: 'Project management (99+)',
    color: lightColors.warning,
  });
  // The cast lets in a count that isn't a number, which has to be read as 0. The 4 below counts as
  // 0 because that project lacks `canReviewTasks`.
  const odd = project({ canReviewTasks: true, pendingReviewCount: 'many' as unknown as number });
  expect(pendingReviews(odd, 'active')).toBe(0);
  expect(pendingReviews(project({ pendingReviewCount: 4 }), 'active')).toBe(0);
});

test('The summary names only what there is', () => {
  // There are no notes here, so the summary must leave their row out instead of showing a zero.
  const tasks = [{ isSubtask: false }, { isSubtask: true }, { isSubtask: true }] as TaskPreview[];
  const linked = [{ type: 'checklist' }] as LinkedPreview[];
  expect(summaryRows(tasks, linked).map(({ key, count }) => [key, count])).toEqual([
    ['tasks', 1],
    ['subtasks', 2],
    ['checklists', 1],
  ]);
});

test('The last change is told in the reader’s language', () => {
  // Months count from zero, so 4 is May. The time is built in the local zone and expected back in
  // it, so the test passes in any zone.
  const noon = new Date(2026, 4, 9, 12, 30).toISOString();
  // `createdAt` stands in where a project has no `updatedAt`.
  expect(lastUpdatedText(project({ createdAt: noon }), 'tr')).toBe('09.05.2026 12:30');
  expect(lastUpdatedText(project({ updatedAt: 'soon' }), 'tr')).toBe('');
});
