import type { Api, Call } from '../calls.ts';
import { showWorkspace } from '../records/workspace.ts';
import { againstRule, conflict, forbidden, gone } from '../refusals.ts';
import { notify } from '../rules/notices.ts';
import { daysFrom, findWorkspace, isRestorable, offerOf, purgeTime } from '../rules/people/workspaces.ts';
import { settleReminders } from '../rules/reminders/planning.ts';
import type { Workspace } from '../store/types.ts';

const offerDays = 7;

// Handing a company workspace over to another owner, deleting it and restoring it.
export function ownershipCalls(api: Api) {
  const path = '/api/workspaces/:workspaceId';
  api.post(`${path}/ownership`, offer);
  api.delete(`${path}/ownership`, (call) => withdraw(call, findOwn(call)));
  api.post(`${path}/ownership/accept`, accept);
  api.post(`${path}/ownership/decline`, (call) => withdraw(call, findOffered(call)));
  api.get('/api/me/ownership-transfers', ({ env, user, viewer }) => ({
    data: viewer.workspaces().flatMap((workspace) => {
      const open = offerOf(env, workspace);
      const { id, name } = workspace;
      return open?.toUserId === user.id ? [{ workspaceId: id, workspace: { id, name }, ...open }] : [];
    }),
  }));

  api.post(`${path}/delete`, deleteWorkspace);
  api.post(`${path}/restore`, restore);
  api.get('/api/me/deleted-workspaces', ({ env, user }) => ({
    data: env.data.workspaces
      .by('owner', user.id)
      .filter((row) => isRestorable(env, row))
      .map((row) => ({ workspaceId: row.id, name: row.name, purgeAfter: purgeTime(env, row) })),
  }));
}

function findOwn(call: Call): Workspace {
  const workspace = findWorkspace(call);
  if (workspace.ownerId !== call.user.id || workspace.type !== 'company') throw forbidden();
  return workspace;
}

/** The workspace in the path, if its ownership is offered to the caller. */
function findOffered(call: Call): Workspace {
  const workspace = findWorkspace(call);
  const open = offerOf(call.env, workspace);
  if (!open) throw conflict('OWNERSHIP_OFFER_GONE', 'This offer does not stand any more.');
  if (open.toUserId !== call.user.id) throw forbidden();
  return workspace;
}

function offer(call: Call) {
  const { env, user, body } = call;
  const workspace = findOwn(call);
  const toUserId = body.reference('userId');
  const isMember = env.data.members.by('workspace', workspace.id).some((row) => row.userId === toUserId);
  if (!toUserId || !isMember) throw gone('member');
  if (toUserId === user.id) throw againstRule('This workspace is yours already.');
  if (offerOf(env, workspace)) {
    throw conflict('OWNERSHIP_OFFER_EXISTS', 'Another offer is still waiting for its answer.');
  }
  env.data.workspaces.put({ ...workspace, offer: { toUserId, expiresAt: daysFrom(env, offerDays) } });
  notify(call, [toUserId], {
    type: 'workspace_ownership_transferred',
    title: 'A workspace is offered to you',
    body: `${user.fullName} would like you to take over “${workspace.name}”.`,
    data: { workspaceId: workspace.id },
  });
  return { ok: true };
}

function withdraw({ env }: Call, workspace: Workspace) {
  env.data.workspaces.put({ ...workspace, offer: null });
  return { ok: true };
}

function accept(call: Call) {
  const { env, user, params } = call;
  if (env.data.workspaces.get(params.workspaceId)?.ownerId === user.id) return { ok: true };
  const workspace = findOffered(call);
  for (const row of env.data.members.by('workspace', workspace.id)) {
    if (row.userId === user.id) env.data.members.put({ ...row, role: 'owner' });
    if (row.userId === workspace.ownerId) env.data.members.put({ ...row, role: 'admin' });
  }
  env.data.workspaces.put({ ...workspace, ownerId: user.id, offer: null });
  notify(call, [workspace.ownerId], {
    type: 'workspace_ownership_transferred',
    title: 'The workspace has a new owner',
    body: `${user.fullName} has taken over “${workspace.name}”.`,
    data: { workspaceId: workspace.id },
  });
  return { ok: true };
}

function deleteWorkspace(call: Call) {
  const { env, user, body, params } = call;
  const present = env.data.workspaces.get(params.workspaceId);
  if (present?.deletedAt && present.ownerId === user.id) return { ok: true };
  const workspace = findOwn(call);
  if (body.text('confirmName')?.trim() !== workspace.name.trim()) {
    throw againstRule('This is not the name of the workspace.', 'CONFIRM_NAME_MISMATCH');
  }
  const members = env.data.members.by('workspace', workspace.id).map((row) => row.userId);
  settleReminders(env);
  env.data.workspaces.put({ ...workspace, deletedAt: env.stamp(), offer: null });
  notify(call, members, {
    type: 'workspace_deleted',
    title: 'A workspace was deleted',
    body: `${user.fullName} deleted “${workspace.name}”.`,
  });
  return { ok: true };
}

function restore(call: Call) {
  const { env, user, viewer, params } = call;
  const workspace = env.data.workspaces.get(params.workspaceId);
  if (!workspace) throw gone('workspace');
  if (workspace.ownerId !== user.id) throw forbidden();
  if (workspace.deletedAt && !isRestorable(env, workspace)) throw gone('workspace');
  settleReminders(env);
  return showWorkspace(viewer, env.data.workspaces.put({ ...workspace, deletedAt: null }));
}
