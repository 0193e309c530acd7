import type { Api, Call } from '../calls.ts';
import { againstRule } from '../refusals.ts';

const list = { data: [] };
const items = { items: [] };
const shares = '/api/resources/:resourceType/:resourceId';

// Calls whose screens don't exist yet. Reads answer as in an account without anything of the kind.
const reads: Record<string, object | ((call: Call) => object)> = {
  '/api/me/account-deletion': ({ user }) => ({
    graceDays: 30,
    requiresPassword: user.passwordHash !== null,
    canDelete: false,
    blockers: [],
    soloWorkspaces: [],
  }),
  '/api/me/calendar-feed': { active: false, createdAt: null },
  '/api/me/ownership-transfers': list,
  '/api/me/deleted-workspaces': list,
  '/api/workspaces/:workspaceId/teams': { teams: [], canManage: false, candidates: [] },
  '/api/workspaces/:workspaceId/invitations': list,
  '/api/me/invitations-overview': {
    sentFriendRequests: [],
    resourceInvitations: { received: [], sent: [], emailVerificationRequired: false },
    workspaceGroups: [],
    workspaceInvitations: { received: [] },
    receivedWorkspaceInvitations: [],
  },
  '/api/me/workspace-invitations': [],
  '/api/me/resource-invitations': { data: { received: [], sent: [], emailVerificationRequired: false } },
  '/api/friends': list,
  '/api/friends/requests': list,
  '/api/friends/requests/sent': list,
  '/api/friends/:userId/shared': { data: { projects: [], tasks: [], notes: [], checklists: [] } },
  '/api/projects/:projectId/invitations': list,
  [`${shares}/shares`]: list,
  [`${shares}/share-invitations`]: list,
  [`${shares}/team-shares`]: { enabled: false, canManage: false, teams: [], shares: [] },
  '/api/share-links': { data: null },
  '/api/reminders': items,
  '/api/reminders/:reminderId/occurrences': items,
  '/api/reminders/:reminderId/progress': list,
  '/api/support/tickets': [],
};

const changes = `
  POST /api/users/me/reauth-code
  POST /api/me/account-deletion
  POST /api/me/calendar-feed
  DELETE /api/me/calendar-feed
  POST /api/workspaces/:workspaceId/ownership
  DELETE /api/workspaces/:workspaceId/ownership
  POST /api/workspaces/:workspaceId/ownership/accept
  POST /api/workspaces/:workspaceId/ownership/decline
  POST /api/workspaces/:workspaceId/delete
  POST /api/workspaces/:workspaceId/restore
  POST /api/workspaces/:workspaceId/teams
  PATCH /api/workspaces/:workspaceId/teams/:teamId
  DELETE /api/workspaces/:workspaceId/teams/:teamId
  POST /api/workspaces/:workspaceId/teams/:teamId/members
  PATCH /api/workspaces/:workspaceId/teams/:teamId/members/:userId
  DELETE /api/workspaces/:workspaceId/teams/:teamId/members/:userId
  POST /api/workspaces/:workspaceId/invitations
  PATCH /api/workspaces/:workspaceId/invitations/:invitationId
  DELETE /api/workspaces/:workspaceId/invitations/:invitationId
  PATCH /api/me/workspace-invitations
  PATCH /api/me/resource-invitations
  POST /api/friends/requests
  POST /api/friends/requests/:requestId/accept
  POST /api/friends/requests/:requestId/decline
  DELETE /api/friends/requests/:requestId
  DELETE /api/friends/:userId
  PATCH /api/projects/:projectId/invitations/:invitationId
  DELETE /api/projects/:projectId/invitations/:invitationId
  POST ${shares}/shares
  PATCH ${shares}/shares/:userId
  PATCH ${shares}/share-invitations/:invitationId
  DELETE ${shares}/share-invitations/:invitationId
  POST ${shares}/team-shares
  PATCH ${shares}/team-shares/:teamId
  DELETE ${shares}/team-shares/:teamId
  PUT ${shares}/team-shares/:teamId/members/:userId
  DELETE ${shares}/team-shares/:teamId/members/:userId
  POST /api/share-links
  DELETE /api/share-links/:shareLinkId
  GET /api/reminders/:reminderId
  POST /api/reminders
  PATCH /api/reminders/:reminderId
  DELETE /api/reminders/:reminderId
  POST /api/reminders/:reminderId/occurrences/:occurrenceId/complete
  POST /api/reminders/:reminderId/occurrences/:occurrenceId/snooze
  GET /api/support/tickets/:ticketId
  POST /api/support/tickets
  POST /api/support/tickets/:ticketId/messages
  POST /api/support/tickets/:ticketId/reopen
  POST /api/support/tickets/:ticketId/attachments
`;

export function unbuiltCalls(api: Api) {
  for (const [path, answer] of Object.entries(reads)) {
    api.get(path, (call) => (typeof answer === 'function' ? answer(call) : answer));
  }
  for (const line of changes.trim().split('\n')) {
    const [method, path] = line.trim().split(' ');
    api.on(method as 'POST', path as string, () => {
      throw againstRule('This part of the app is still being built.', 'NOT_BUILT');
    });
  }
}
