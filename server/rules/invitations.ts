import type { Call } from '../calls.ts';
import type { Env } from '../env.ts';
import { againstRule, conflict, Refusal } from '../refusals.ts';
import type { Content, Invitation, Workspace } from '../store/types.ts';
import { addMember, cleanEmail, isEmail, mail, userByEmail } from './accounts.ts';
import { nameOf } from './changes.ts';
import { notify } from './notices.ts';
import { shareWith } from './sharing.ts';
import { daysFrom } from './workspaces.ts';

const openDays = 7;

export const invitationGone = () =>
  new Refusal(404, 'INVITATION_NOT_FOUND', 'This invitation does not exist any more.');

export function invitationStatus(env: Env, { answer, expiresAt }: Invitation) {
  return answer ?? (Date.parse(expiresAt) > env.now() ? 'pending' : 'expired');
}

/** What an invitation is about, as long as it stands in a living workspace. */
export function subjectOf(env: Env, { about }: Invitation): Workspace | Content | undefined {
  const { data } = env;
  const subject =
    about.kind === 'workspace' ? data.workspaces.get(about.id) : data.find(about.kind, about.id);
  const workspaceId = subject && 'workspaceId' in subject ? subject.workspaceId : about.id;
  return data.workspaces.get(workspaceId)?.deletedAt === null ? subject : undefined;
}

/** Invites an address. Whether the caller may do so has been asked by then. */
export function invite(call: Call, address: string, about: Invitation['about']): Invitation {
  const { env, user } = call;
  const email = cleanEmail(address);
  if (!isEmail(email)) throw againstRule('Please give a valid e-mail address.');
  const others = env.data.invitations.by('about', about.id).filter((row) => row.email === email);
  if (others.some((row) => invitationStatus(env, row) === 'pending')) throw invitationExists();
  return send(call, {
    id: env.id(),
    email,
    inviterId: user.id,
    about,
    answer: null,
    expiresAt: '',
    createdAt: env.stamp(),
  });
}

export const invitationExists = () =>
  conflict('INVITATION_EXISTS', 'This person has been invited or takes part already.');

export const resend = (call: Call, aboutId: string) => send(call, findPending(call, aboutId));

export const revoke = (call: Call, aboutId: string) =>
  call.env.data.invitations.put({ ...findPending(call, aboutId), answer: 'revoked' });

function findPending({ env, params }: Call, aboutId: string): Invitation {
  const invitation = env.data.invitations.get(params.invitationId);
  const isMeant = invitation?.about.id === aboutId && invitationStatus(env, invitation) === 'pending';
  if (!isMeant) throw invitationGone();
  return invitation;
}

function send(call: Call, draft: Invitation): Invitation {
  const { env, user } = call;
  const invitation = env.data.invitations.put({ ...draft, expiresAt: daysFrom(env, openDays) });
  const subject = subjectOf(env, invitation);
  const name = subject && ('kind' in subject ? nameOf(subject) : subject.name);
  const isToWorkspace = invitation.about.kind === 'workspace';
  const title = isToWorkspace ? 'Invitation to a workspace' : 'Something is shared with you';
  const body = `${user.fullName} invites you to “${name}”.`;
  mail(env, invitation.email, title, `${body} Answer in the app: ${env.publicUrl}`, { link: env.publicUrl });
  const account = userByEmail(env, invitation.email);
  if (account) {
    const type = isToWorkspace ? 'workspace_invitation' : 'resource_invitation';
    notify(call, [account.id], { type, title, body, data: { invitationId: invitation.id } });
  }
  return invitation;
}

/** The invitations to the caller's address, those of one sort. */
export function received({ env, user }: Call, isToWorkspace: boolean): Invitation[] {
  return env.data.invitations
    .by('email', user.email)
    .filter((row) => (row.about.kind === 'workspace') === isToWorkspace && subjectOf(env, row))
    .reverse();
}

/** The caller's answer to an invitation of one sort. */
export function answerInvitation(call: Call, isToWorkspace: boolean): Invitation {
  const { env, user, body } = call;
  const id = body.reference('invitationId');
  const invitation = received(call, isToWorkspace).find((row) => row.id === id);
  if (!invitation || invitationStatus(env, invitation) !== 'pending') throw invitationGone();
  const action = body.choice('action', ['accept', 'decline']);
  if (!action) throw againstRule('Please accept or decline.');
  if (action === 'accept') {
    if (!user.emailVerified) {
      const message = 'Please confirm your e-mail address first.';
      throw new Refusal(403, 'EMAIL_VERIFICATION_REQUIRED', message);
    }
    takePart(call, invitation);
  }
  return env.data.invitations.put({ ...invitation, answer: action === 'accept' ? 'accepted' : 'declined' });
}

function takePart(call: Call, invitation: Invitation) {
  const { env, user } = call;
  const { about, inviterId } = invitation;
  if (about.kind === 'workspace') {
    const isMember = env.data.members.by('workspace', about.id).some((row) => row.userId === user.id);
    if (!isMember) addMember(env, about.id, user.id, about.role);
    return;
  }
  const record = subjectOf(env, invitation) as Content;
  shareWith(call, record, [user.id], about.rights, inviterId);
}
