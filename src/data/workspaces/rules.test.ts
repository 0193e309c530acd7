import { expect, test } from 'vitest';
import type { WorkspaceFilter } from '../api';
import type { Workspace } from '../records';
import { cardFooterLabel } from './card-footer';
import {
  ALL_FILTER,
  accessibleWorkspaceState,
  appDataFilterOf,
  filterInForce,
  filterOfWorkspace,
  PERSONAL_FILTER,
  selectedWorkspaceFilter,
} from './filters';

const workspace = (_id: string, status = 'active', type = 'company') =>
  ({ _id, name: `Name ${_id}`, type, membership: { role: 'member', status } }) as Workspace;
const company = (id: string): WorkspaceFilter => ({ id, type: 'company', label: id, workspaceId: id });
const all: WorkspaceFilter = { id: 'all', type: 'all', label: 'Tümü' };
const personal: WorkspaceFilter = { id: 'personal', type: 'personal', label: 'Kişisel', workspaceId: 'home' };

test('where the user is only invited, nothing can be opened', () => {
  const workspaces = [workspace('a'), workspace('b', 'INVITED'), workspace('c', 'pending')];
  const state = accessibleWorkspaceState(workspaces, [all, personal, company('a'), company('b')]);
  expect(state).toEqual({ workspaces: [workspaces[0]], filters: [all, personal, company('a')] });
  expect(accessibleWorkspaceState(workspaces, [company('b')]).filters).toEqual([ALL_FILTER]);
});

test.each<[string, string | null, boolean, WorkspaceFilter]>([
  ['the first load opens on everything', 'a', true, all],
  ['the wanted entry stays', 'a', false, company('a')],
  ['a vanished one gives way to the personal entry', 'gone', false, personal],
  ['so does none', null, false, personal],
])('%s', (_case, wanted, preferAll, expected) => {
  expect(selectedWorkspaceFilter([all, personal, company('a')], wanted, preferAll)).toEqual(expected);
});

test('a choice counts only on the screens of one workspace', () => {
  const filters = [all, personal, company('a')];
  const scopeOn = (path: string, chosen: WorkspaceFilter) =>
    appDataFilterOf(filterInForce(path, chosen, filters));
  expect(scopeOn('/projects', company('a'))).toEqual({ access: 'all' });
  expect(scopeOn('/notes', company('a'))).toEqual({ workspaceId: 'a' });
  expect(scopeOn('/workspaces/a', personal)).toEqual({ workspaceId: 'home' });
  expect(scopeOn('/notes', PERSONAL_FILTER)).toEqual({ access: 'personal', scopeWorkspaceId: null });
  expect(filterOfWorkspace(filters, workspace('a'))).toEqual(company('a'));
  expect(filterOfWorkspace(filters, workspace('x'))).toBe(PERSONAL_FILTER);
  expect(filterOfWorkspace(filters, null)).toBe(personal);
});

test.each<[string, object, string | null, string | undefined, string | undefined, string | null]>([
  ['names a company workspace seen from outside', { workspaceId: 'a' }, null, 'Ada', 'Plan', 'Name a'],
  ['is silent inside it', { workspaceId: { _id: 'a' } }, 'a', 'Ada', 'Plan', null],
  [
    'knows a workspace only from the record',
    { workspaceId: 'x', workspaceName: 'X', workspaceType: 'company' },
    'a',
    undefined,
    undefined,
    'X',
  ],
  ['names who assigned a personal record', { workspaceId: 'home' }, null, 'Ada', 'Plan', 'Ada'],
  ['else gives the place', { workspaceId: 'home' }, 'home', undefined, 'Plan', 'Plan'],
  ['but not the one the screen is about', { workspaceId: 'home' }, 'home', undefined, 'Name home', null],
  ['has nothing to say of a bare record', {}, null, undefined, '', null],
])('a card footer %s', (_case, resource, active, assignedBy, scope, expected) => {
  const workspaces = [workspace('a'), workspace('home', 'active', 'personal')];
  const activeWorkspace = workspaces.find(({ _id }) => _id === active) ?? null;
  expect(cardFooterLabel(resource, { workspaces, activeWorkspace }, assignedBy, scope)).toBe(expected);
});
