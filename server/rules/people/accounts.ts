import { lowerPlain } from '../../../src/data/turkish.ts';
import { type Env, secondsIn, secretFrom } from '../../env.ts';
import { Refusal } from '../../refusals.ts';
import type { Role, Ticket, User, Workspace } from '../../store/types.ts';
import { isGone } from './left-accounts.ts';

export const cleanEmail = (email: string) => lowerPlain(email.trim());

/** No address is longer, and matching the pattern is slow on long texts. */
const longestEmail = 254;

export const isEmail = (text: string) =>
  text.length <= longestEmail && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/**
 * An account from an earlier version may have kept the i with a second dot that a typed İ became, since the plain
 * address was taken: whoever types the İ means that one.
 */
export const userByEmail = (env: Env, email: string): User | undefined =>
  [email.trim().toLowerCase(), cleanEmail(email)]
    .flatMap((address) => env.data.users.by('email', address))
    .find((user) => !isGone(env, user));

/** Anybody can register an address that isn't theirs: until it is confirmed, nothing meant for it goes there. */
export function confirmedUser(env: Env, email: string): User | undefined {
  const user = userByEmail(env, email);
  return user?.emailVerified ? user : undefined;
}

export function needConfirmedAddress(user: User) {
  if (user.emailVerified) return;
  throw new Refusal(403, 'EMAIL_VERIFICATION_REQUIRED', 'Please confirm your e-mail address first.');
}

/** English, unless the account was made in one of these. The app uses the same words. */
const personalNames = new Map([
  ['pl', 'Osobiste'],
  ['tr', 'Kişisel'],
]);

type NewUser = Pick<User, 'email' | 'fullName'> & Partial<User>;

/** Everyone starts with a personal workspace. */
export function createUser(env: Env, fields: NewUser): User {
  const user = env.data.users.put({
    id: env.id(),
    phone: '',
    avatarUrl: '',
    role: 'user',
    kelpoTester: false,
    passwordHash: null,
    emailVerified: false,
    emailChangedAt: null,
    locale: 'en',
    consent: null,
    pinHash: null,
    lockedProjectIds: [],
    listOrders: {},
    cardAppearances: [],
    lastSeenAt: null,
    purgeAfter: null,
    createdAt: env.stamp(),
    ...fields,
  });
  const name = personalNames.get(user.locale.slice(0, 2)) ?? 'Personal';
  createWorkspace(env, user.id, { name, type: 'personal' });
  return user;
}

export function createWorkspace(
  env: Env,
  ownerId: string,
  fields: Pick<Workspace, 'name' | 'type'> & { description?: string },
): Workspace {
  const at = env.stamp();
  const workspace = env.data.workspaces.put({
    id: env.id(),
    description: '',
    ownerId,
    createdAt: at,
    updatedAt: at,
    deletedAt: null,
    ...fields,
  });
  addMember(env, workspace.id, ownerId, 'owner');
  return workspace;
}

export function addMember(env: Env, workspaceId: string, userId: string, role: Role) {
  env.data.members.put({ id: env.id(), workspaceId, userId, role, createdAt: env.stamp() });
}

/** Stores a mail; nothing is really sent. Tests read the `link` or `code` that its text contains. */
export function mail(
  env: Env,
  to: string,
  subject: string,
  text: string,
  extra: { link?: string; code?: string } = {},
) {
  const { link = null, code = null } = extra;
  const row = env.data.mails.put({ id: env.id(), to, subject, text, link, code, at: env.stamp() });
  env.deliver(row);
}

export const triesPerTicket = 5;
const minutes = { verify: 7 * 24 * 60, reset: 60, email: 60, reauth: 10 };

/**
 * Creates the ticket behind a mailed link or code. It replaces an earlier one for the same purpose. Only links for
 * a new password live on: anybody can ask for one, and would end the one that its owner is about to open.
 */
export function issueTicket(
  env: Env,
  user: User,
  purpose: Ticket['purpose'],
  email: string,
  secret = secretFrom(env),
) {
  for (const row of env.data.tickets.by('user', user.id)) {
    const livesOn = purpose === 'reset' && row.endsAt > env.now();
    if (row.purpose === purpose && !livesOn) env.data.tickets.delete(row.id);
  }
  const endsAt = env.now() + minutes[purpose] * secondsIn.minute * 1000;
  return env.data.tickets.put({
    id: env.id(),
    purpose,
    userId: user.id,
    email,
    secret,
    endsAt,
    triesLeft: triesPerTicket,
  });
}

/** Ends all that was asked for before, by whomever: a new password or address begins afresh. */
export function endTickets(env: Env, userId: string) {
  for (const row of env.data.tickets.by('user', userId)) env.data.tickets.delete(row.id);
}

export function validTicket(env: Env, purpose: Ticket['purpose'], secret: string): Ticket | undefined {
  const [ticket] = env.data.tickets.by('secret', secret);
  return ticket?.purpose === purpose && ticket.endsAt > env.now() ? ticket : undefined;
}

export function sendVerification(env: Env, user: User) {
  const { secret } = issueTicket(env, user, 'verify', user.email);
  const link = `${env.publicUrl}/verify-email/${secret}`;
  const text =
    `Open this link to confirm your address: ${link} ` +
    'If you did not register here, leave it alone: it would let somebody else use the app in your name.';
  mail(env, user.email, 'Confirm your e-mail address', text, { link });
}
