import { expect, test, vi } from 'vitest';
import { classifyConflict } from './conflicts';
import { retryDecision } from './retry';
import { analyzeThreeWay } from './three-way';

test.each([
  [400, 0, 'failed', null],
  [409, 0, 'conflict', null],
  [412, 0, 'conflict', null],
  [undefined, 0, 'pending', 2000],
  [503, 4, 'pending', 32_000],
  [429, 8, 'pending', 512_000],
  [429, 20, 'pending', 512_000],
])('after status %s and %i tries the change is %s', (status, attempts, state, base) => {
  vi.setSystemTime(0);
  const decision = retryDecision({ status }, attempts);
  vi.useRealTimers();
  expect(decision.status).toBe(state);
  if (decision.retry) {
    expect(decision.nextRetryAt).toBeGreaterThanOrEqual(Number(base));
    expect(decision.nextRetryAt).toBeLessThan(Number(base) * 1.15);
  }
});

const edit = { resource_type: 'task', depends_on_resource_id: null } as const;

test.each([
  [{ status: 422, code: 'LINKED_RESOURCE_LIMIT' }, edit, 'linked_resource_limit'],
  [{ status: 403, code: 'WORKSPACE_ACCESS_REVOKED' }, edit, 'workspace_access_revoked'],
  [{ status: 403, message: 'No Workspace.' }, edit, 'workspace_access_revoked'],
  [{ status: 403, code: 'DENIED', message: 'No Workspace.' }, edit, 'permission_revoked'],
  [{ status: 404 }, edit, 'deleted_on_server'],
  [{ status: 404 }, { ...edit, depends_on_resource_id: 'p' }, 'dependency_conflict'],
  [{ status: 409, code: 'COMPLETION_REVISION_CONFLICT' }, edit, 'completion_mode_changed'],
  [{ status: 409 }, { ...edit, resource_type: 'checklist-progress' }, 'checklist_progress_conflict'],
  [{ status: 400 }, edit, 'validation_conflict'],
  [{ status: 413 }, edit, 'revision_conflict'],
] as const)('%j is the conflict %s %s', (error, operation, type) => {
  expect(classifyConflict({ code: undefined, message: '', ...error }, operation)).toBe(type);
});

const base = { _id: 't', title: 'a', dueDate: null, status: 'todo' };

test.each([
  [
    'different fields',
    { title: 'b' },
    { ...base, dueDate: 'x' },
    [],
    { title: 'b', dueDate: 'x', status: 'todo' },
  ],
  [
    'the same value',
    { status: 'done' },
    { ...base, status: 'done' },
    [],
    { title: 'a', dueDate: null, status: 'done' },
  ],
  ['one field two ways', { title: 'b' }, { ...base, title: 'c' }, ['title'], null],
  [
    'a field that the older copy lacks',
    { startDate: 'x' },
    { ...base, startDate: null, title: 'b' },
    [],
    { title: 'b', dueDate: null, status: 'todo', startDate: 'x' },
  ],
  ['work that was sent back to "done"', { status: 'done' }, { ...base, revisionCount: 1 }, ['status'], null],
  ['any other field two ways', { blockedNote: 'b' }, { ...base, blockedNote: 'c' }, ['blockedNote'], null],
])('a change of %s', (_case, local, server, fieldConflicts, merged) => {
  expect(analyzeThreeWay('task', base, { id: 't', ...local }, server)).toEqual({
    fieldConflicts,
    safeMerge: merged && { id: 't', ...merged },
  });
});

test('without all three copies nothing can be compared', () => {
  expect(analyzeThreeWay('note', null, {}, {})).toEqual({ fieldConflicts: [], safeMerge: null });
});
