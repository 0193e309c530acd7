import { canCreateIn, canManage, canSeeMembers } from '../access.ts';
import type { Api, Call } from '../calls.ts';
import { showWorkspace } from '../records/workspace.ts';
import { againstRule, conflict, forbidden, gone, unreadable } from '../refusals.ts';
import { createWorkspace } from '../rules/people/accounts.ts';
import { removeMember } from '../rules/people/membership.ts';
import { findToManage, findWorkspace, offerOf } from '../rules/people/workspaces.ts';
import type { Membership } from '../store/types.ts';
import { workspaceInvitations } from './invitations.ts';

export function workspaceCalls(api: Api) {
  api.get('/api/workspaces', ({ viewer }) => ({
    data: viewer.workspaces().map((row) => showWorkspace(viewer, row)),
  }));

  api.post('/api/workspaces', ({ env, user, viewer, body }) => {
    const name = readName(body.needText('name'));
    return showWorkspace(viewer, createWorkspace(env, user.id, { name, type: 'company' }));
  });

  // The two fixed entries carry their names in the app's first language; the app translates them.
  api.get('/api/me/workspace-filters', ({ viewer }) => {
    const personal = viewer.personalWorkspace().id;
    const companies = viewer.workspaces().filter((row) => row.type === 'company');
    return {
      data: [
        { id: 'all', type: 'all', label: 'Tümü', name: 'Tümü' },
        { id: 'personal', type: 'personal', label: 'Kişisel', name: 'Kişisel', workspaceId: personal },
        ...companies.map(({ id, name }) => ({ id, type: 'company', label: name, name, workspaceId: id })),
      ],
    };
  });

  api.get('/api/me/creatable-workspaces', ({ viewer }) => {
    const rows = viewer.workspaces().filter((row) => canCreateIn(viewer.role(row.id)));
    return { data: rows.map(({ id, type, name }) => ({ id, _id: id, type, name, label: name })) };
  });

  api.get('/api/workspaces/:workspaceId', (call) => showWorkspace(call.viewer, findWorkspace(call)));

  api.patch('/api/workspaces/:workspaceId', (call) => {
    const { env, body, viewer } = call;
    const workspace = findToManage(call);
    const name = body.has('name') ? readName(body.needText('name')) : workspace.name;
    const description = body.changing(workspace).text('description') ?? workspace.description;
    const updatedAt = env.stamp(workspace.updatedAt);
    return showWorkspace(viewer, env.data.workspaces.put({ ...workspace, name, description, updatedAt }));
  });

  api.get('/api/workspaces/:workspaceId/overview', (call) => {
    const { env, viewer } = call;
    const workspace = findWorkspace(call);
    const { id, name, description, type } = workspace;
    const role = viewer.role(id);
    const isManager = canManage(role);
    const currentUserAccess = {
      role,
      canUpdateSettings: isManager,
      canViewMembers: canSeeMembers(role),
      canManageMembers: isManager,
      canManageInvitations: isManager,
    };
    return {
      detail: {
        workspace: { name, description, type, pendingOwnershipTransfer: offerOf(env, workspace) },
        currentUserAccess,
        membership: { role },
      },
      settings: { workspace: { name, description }, currentUserAccess },
      members: membersOf(call, id),
      invitations: workspaceInvitations(call, id),
    };
  });

  api.get('/api/workspaces/:workspaceId/members', (call) => ({
    data: membersOf(call, call.params.workspaceId ?? ''),
  }));

  api.patch('/api/workspaces/:workspaceId/members/:userId', (call) => {
    const member = findMember(call);
    if (!canManage(call.viewer.role(member.workspaceId))) throw forbidden();
    const role = call.body.choice('role', ['admin', 'member', 'guest']);
    if (!role) throw unreadable('Please choose a role.');
    call.env.data.members.put({ ...member, role });
    return { ok: true };
  });

  api.delete('/api/workspaces/:workspaceId/members/:userId', (call) => {
    const member = findMember(call);
    const isSelf = member.userId === call.user.id;
    if (!isSelf && !canManage(call.viewer.role(member.workspaceId))) throw forbidden();
    removeMember(call, member);
    return { ok: true };
  });
}

function findMember(call: Call): Membership {
  const workspace = findWorkspace(call);
  const rows = call.env.data.members.by('workspace', workspace.id);
  const member = rows.find((row) => row.userId === call.params.userId);
  if (!member) throw gone('member');
  if (member.role === 'owner') {
    throw conflict('OWNER_FIXED', 'The owner stays owner until the workspace is handed over.');
  }
  return member;
}

function membersOf({ env, viewer }: Call, workspaceId: string) {
  if (!canSeeMembers(viewer.role(workspaceId))) return [];
  return env.data.members.by('workspace', workspaceId).map(({ id, userId, role }) => ({
    _id: id,
    userId,
    user: viewer.person(userId),
    role,
    status: 'active',
  }));
}

function readName(name: string): string {
  if (name.length < 2 || name.length > 30) throw againstRule('A workspace name has 2 to 30 characters.');
  return name;
}
