import { canManage } from '../access.ts';
import type { Api, Call } from '../calls.ts';
import { showInvitation } from '../records/invitation.ts';
import { unreadable } from '../refusals.ts';
import { userByEmail } from '../rules/people/accounts.ts';
import {
  answerInvitation,
  invitationExists,
  invitationStatus,
  invite,
  mayKnowSubject,
  received,
  resend,
  revoke,
} from '../rules/people/invitations.ts';
import { findToManage } from '../rules/people/workspaces.ts';
import { find, findToChange } from '../rules/records.ts';
import { kindIn } from '../rules/resource-kind.ts';
import type { Content, Invitation } from '../store/types.ts';
import { sentRequests } from './friends.ts';

export function invitationCalls(api: Api) {
  api.get('/api/me/invitations-overview', overview);

  api.get('/api/me/workspace-invitations', (call) => showAll(call, received(call, true)));
  api.patch('/api/me/workspace-invitations', (call) => showInvitation(call, answerInvitation(call, true)));
  api.get('/api/me/resource-invitations', (call) => ({ data: resourceInvitations(call) }));
  api.patch('/api/me/resource-invitations', (call) => showInvitation(call, answerInvitation(call, false)));

  const ofWorkspace = '/api/workspaces/:workspaceId/invitations';
  api.get(ofWorkspace, (call) => ({ data: workspaceInvitations(call, call.params.workspaceId ?? '') }));
  api.post(ofWorkspace, inviteToWorkspace);
  const managed = (change: typeof revoke) => (call: Call) =>
    showInvitation(call, change(call, findToManage(call).id));
  api.patch(`${ofWorkspace}/:invitationId`, managed(resend));
  api.delete(`${ofWorkspace}/:invitationId`, managed(revoke));

  invitationsTo(api, '/api/projects/:projectId/invitations', ({ params }) => ['project', params.projectId]);
  invitationsTo(api, '/api/resources/:resourceType/:resourceId/share-invitations', (call) => [
    kindIn(call.params.resourceType),
    call.params.resourceId,
  ]);
}

/** Registers the calls for invitations to one record. People who can't share the record see none. */
function invitationsTo(
  api: Api,
  path: string,
  target: (call: Call) => [kind: Content['kind'], id: string | undefined],
) {
  api.get(path, (call) => {
    const record = find(call, ...target(call));
    const mayKnow = call.viewer.can(record, 'share');
    return { data: mayKnow ? showAll(call, call.env.data.invitations.by('about', record.id).reverse()) : [] };
  });
  const shared = (change: typeof revoke) => (call: Call) =>
    showInvitation(call, change(call, findToChange(call, ...target(call), 'share').id));
  api.patch(`${path}/:invitationId`, shared(resend));
  api.delete(`${path}/:invitationId`, shared(revoke));
}

const showAll = (call: Call, rows: Invitation[]) => rows.map((row) => showInvitation(call, row));

/** Empty for people who don't manage the workspace. */
export function workspaceInvitations(call: Call, workspaceId: string) {
  if (!canManage(call.viewer.role(workspaceId))) return [];
  return showAll(call, call.env.data.invitations.by('about', workspaceId).reverse());
}

function inviteToWorkspace(call: Call) {
  const { env, body } = call;
  const workspace = findToManage(call);
  const role = body.choice('role', ['admin', 'member', 'guest']);
  if (!role || workspace.type !== 'company') throw unreadable('Please choose a role in a company workspace.');
  const email = body.needText('email');
  const account = userByEmail(env, email);
  const members = env.data.members.by('workspace', workspace.id);
  if (members.some((row) => row.userId === account?.id)) throw invitationExists();
  return showInvitation(call, invite(call, email, { kind: 'workspace', id: workspace.id, role }));
}

/** Without a confirmed e-mail address, the caller only learns that there are open invitations. */
function resourceInvitations(call: Call) {
  const { env, user } = call;
  const rows = received(call, false);
  return {
    received: user.emailVerified ? showAll(call, rows) : [],
    sent: showAll(
      call,
      sent(call).filter((row) => row.about.kind !== 'workspace'),
    ),
    emailVerificationRequired:
      !user.emailVerified && rows.some((row) => invitationStatus(env, row) === 'pending'),
  };
}

const sent = (call: Call) =>
  call.env.data.invitations
    .by('inviter', call.user.id)
    .filter((row) => mayKnowSubject(call, row))
    .reverse();

function overview(call: Call) {
  const toWorkspaces = showAll(call, received(call, true));
  const groups = Map.groupBy(
    sent(call).filter((row) => row.about.kind === 'workspace'),
    (row) => row.about.id,
  );
  return {
    sentFriendRequests: sentRequests(call),
    resourceInvitations: resourceInvitations(call),
    workspaceGroups: [...groups].map(([workspaceId, rows]) => {
      const name = call.env.data.workspaces.get(workspaceId)?.name ?? '';
      return { workspaceId, workspace: { name, label: name }, invitations: showAll(call, rows) };
    }),
    workspaceInvitations: { received: toWorkspaces },
    receivedWorkspaceInvitations: toWorkspaces,
  };
}
