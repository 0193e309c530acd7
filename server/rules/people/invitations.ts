import { canManage } from '../../access.ts';
import type { Call } from '../../calls.ts';
import type { Env } from '../../env.ts';
import { personOf } from '../../records/people.ts';
import { againstRule, conflict, Refusal } from '../../refusals.ts';
import type { Content, Invitation, User, Workspace } from '../../store/types.ts';
import { nameOf } from '../changes.ts';
import { notify, tell } from '../notices.ts';
import { shareWith } from '../sharing.ts';
import { Viewer } from '../viewer.ts';
import { addMember, cleanEmail, confirmedUser, isEmail, mail, needConfirmedAddress } from './accounts.ts';
import { daysFrom } from './workspaces.ts';

const openDays = 7;

const invitationGone = () =>
  new Refusal(404, 'INVITATION_NOT_FOUND', 'This invitation does not exist any more.');

export function invitationStatus(env: Env, invitation: Invitation) {
  if (invitation.answer) return invitation.answer;
  if (Date.parse(invitation.expiresAt) <= env.now()) return 'expired';
  return couldInvite(env, invitation) ? 'pending' : 'revoked';
}

/** An invitation is valid only while its sender still has the rights that it gives. */
function couldInvite(env: Env, { about, inviterId }: Invitation): boolean {
  if (env.data.users.get(inviterId)?.purgeAfter !== null) return false;
  const inviter = new Viewer(env.data, inviterId);
  if (about.kind === 'workspace') return canManage(inviter.role(about.id));
  const record = env.data.find(about.kind, about.id);
  return (
    record !== undefined && ['share' as const, ...about.rights].every((right) => inviter.can(record, right))
  );
}

/** The caller may see what an invitation is about while it is open, or if they have access anyway. */
export function mayKnowSubject({ env, viewer }: Call, invitation: Invitation): boolean {
  const subject = subjectOf(env, invitation);
  if (!subject) return false;
  const hasPart = 'kind' in subject ? viewer.can(subject, 'view') : viewer.role(subject.id) !== null;
  return hasPart || invitationStatus(env, invitation) === 'pending';
}

/** What an invitation is about, unless its workspace was deleted. */
export function subjectOf(env: Env, { about }: Invitation): Workspace | Content | undefined {
  const { data } = env;
  const subject =
    about.kind === 'workspace' ? data.workspaces.get(about.id) : data.find(about.kind, about.id);
  const workspaceId = subject && 'workspaceId' in subject ? subject.workspaceId : about.id;
  return data.workspaces.get(workspaceId)?.deletedAt === null ? subject : undefined;
}

/** Invites an address. Doesn't check whether the caller may do so. */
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
  const notice = noticeOf(env, invitation, user);
  const text = `${notice.body} Answer in the app, as ${invitation.email}: ${env.publicUrl}`;
  mail(env, invitation.email, notice.title, text, { link: env.publicUrl });
  const account = confirmedUser(env, invitation.email);
  if (account) notify(call, [account.id], notice);
  return invitation;
}

function noticeOf(env: Env, invitation: Invitation, inviter: User | undefined) {
  const subject = subjectOf(env, invitation);
  const name = subject && ('kind' in subject ? nameOf(subject) : subject.name);
  const isToWorkspace = invitation.about.kind === 'workspace';
  return {
    type: isToWorkspace ? 'workspace_invitation' : 'resource_invitation',
    title: isToWorkspace ? 'Invitation to a workspace' : 'Something is shared with you',
    body: `${personOf(invitation.inviterId, inviter).name} invites you to “${name}”.`,
    data: { invitationId: invitation.id },
  };
}

/** Marks the user's address as confirmed, and notifies them of the invitations that wait for them. */
export function confirmAddress(env: Env, user: User): User {
  if (user.emailVerified) return user;
  for (const row of env.data.invitations.by('email', user.email)) {
    if (invitationStatus(env, row) === 'pending')
      tell(env, [user.id], noticeOf(env, row, env.data.users.get(row.inviterId)));
  }
  return env.data.users.put({ ...user, emailVerified: true });
}

/** The invitations to the caller's address: either those to workspaces or those to records. */
export function received({ env, user }: Call, isToWorkspace: boolean): Invitation[] {
  return env.data.invitations
    .by('email', user.email)
    .filter((row) => (row.about.kind === 'workspace') === isToWorkspace && subjectOf(env, row))
    .reverse();
}

/** Accepts or declines one of the invitations that `received` returns. */
export function answerInvitation(call: Call, isToWorkspace: boolean): Invitation {
  const { env, user, body } = call;
  const id = body.reference('invitationId');
  const invitation = received(call, isToWorkspace).find((row) => row.id === id);
  if (!invitation || invitationStatus(env, invitation) !== 'pending') throw invitationGone();
  const action = body.choice('action', ['accept', 'decline']);
  if (!action) throw againstRule('Please accept or decline.');
  if (action === 'accept') {
    needConfirmedAddress(user);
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
