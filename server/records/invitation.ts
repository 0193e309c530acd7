/*
 * Builds the object that is sent for one invitation, be it to a workspace or to a record. The
 * subject is looked up first, and only one with a `kind` key counts as a record. That record then
 * supplies the workspace and the `resource` part, whose title stays empty unless the caller may
 * know the subject.
 */
import type { Call } from '../calls.ts';
import { nameOf } from '../rules/changes.ts';
import { invitationStatus, mayKnowSubject, subjectOf } from '../rules/people/invitations.ts';
import type { Invitation } from '../store/types.ts';

export function showInvitation(call: Call, invitation: Invitation) {
  const { env, viewer } = call;
  const { id, about } = invitation;
  const subject = subjectOf(env, invitation);
  const content = subject && 'kind' in subject ? subject : undefined;
  // Without a record, `about.id` itself serves as the workspace id. If nothing is found, or the
  // workspace is not a company's, `workspace` goes out as null.
  const workspace = env.data.workspaces.get(content?.workspaceId ?? about.id);
  return {
    _id: id,
    id,
    invitationId: id,
    invitationType: about.kind === 'workspace' ? 'workspace' : 'resource',
    email: invitation.email,
    role: about.kind === 'workspace' ? about.role : null,
    permissions: about.kind === 'workspace' ? [] : about.rights,
    status: invitationStatus(env, invitation),
    deliveryStatus: 'sent',
    inviter: viewer.person(invitation.inviterId),
    workspace:
      workspace?.type === 'company'
        ? { id: workspace.id, name: workspace.name, label: workspace.name }
        : null,
    ...(content
      ? {
          resource: {
            id: content.id,
            type: content.kind,
            title: mayKnowSubject(call, invitation) ? nameOf(content) : '',
          },
        }
      : {}),
    createdAt: invitation.createdAt,
  };
}
