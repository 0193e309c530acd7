import { describe, expect, test } from 'vitest';
import { accessOf, allRights, type Right, type Standing } from './access.ts';
import type { ContentKind } from './store/types.ts';

const editor: Right[] = ['view', 'edit'];

const cases: [string, ContentKind, Standing, string, string | null, boolean][] = [
  ['owner', 'project', { isOwner: true, reachesPlace: true }, 'all', 'owner', false],
  ['owner who lost the place', 'task', { isOwner: true, reachesPlace: false }, '', null, false],
  ['workspace owner', 'note', { role: 'owner' }, 'all', 'workspace_owner', false],
  ['workspace admin', 'checklist', { role: 'admin' }, 'all', 'workspace_admin', false],
  ['workspace member', 'project', { role: 'member' }, '', null, false],
  ['workspace guest', 'project', { role: 'guest' }, '', null, false],
  [
    'project editor, its task',
    'task',
    { container: editor },
    'view edit checklist.complete',
    'project',
    false,
  ],
  ['project editor, its note', 'note', { container: editor }, 'view edit', 'project', false],
  [
    'project editor, its checklist',
    'checklist',
    { container: editor },
    'view edit checklist.complete',
    'project',
    false,
  ],
  ['project owner, its task', 'task', { container: allRights.project }, 'all', 'project', false],
  ['only task.create above', 'task', { container: ['view', 'task.create'] }, 'view', 'project', false],
  ['team', 'project', { teams: [['view'], ['edit']] }, 'view edit', 'team', true],
  ['share always holds view', 'note', { share: ['edit'] }, 'view edit', 'assigned', true],
  [
    'assigned to a task with a share',
    'task',
    { share: ['view'], isListed: true },
    'view edit checklist.complete',
    'task_assignment',
    true,
  ],
  [
    'task editor by share, also assigned',
    'task',
    { share: editor, isListed: true },
    'view edit checklist.complete',
    'assigned',
    true,
  ],
  [
    'listed in a project',
    'project',
    { isListed: true },
    'view edit checklist.complete task.create',
    'assigned',
    true,
  ],
  [
    'listed in a project with a share',
    'project',
    { isListed: true, share: ['view'] },
    'view',
    'assigned',
    true,
  ],
  ['listed in a note', 'note', { isListed: true }, 'view edit', 'assigned', true],
  ['checklist editor', 'checklist', { share: editor }, 'view edit checklist.complete', 'assigned', true],
  ['listed in a checklist', 'checklist', { isListed: true }, 'view checklist.complete', 'assigned', true],
  ['a share cannot hold what the kind lacks', 'note', { share: ['task.create'] }, 'view', 'assigned', true],
  ['admin and assigned', 'task', { role: 'admin', isListed: true }, 'all', 'workspace_admin', true],
];

describe('rights on a record', () => {
  test.each(cases)('%s (%s)', (_name, kind, standing, rights, source, isAssigned) => {
    const access = accessOf(kind, standing);
    expect(access.rights.join(' ')).toBe(rights === 'all' ? allRights[kind].join(' ') : rights);
    expect(access.source).toBe(source);
    expect(access.isAssigned).toBe(isAssigned);
  });
});
