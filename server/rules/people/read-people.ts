import { listedRights } from '../../access.ts';
import type { Body } from '../../body.ts';
import type { Call } from '../../calls.ts';
import { againstRule, forbidden } from '../../refusals.ts';
import type { Content, Share, User } from '../../store/types.ts';
import { Viewer } from '../viewer.ts';
import { cleanEmail, confirmedUser, isEmail, userByEmail } from './accounts.ts';

const mostPeople = 5000;

/** Reads people given as ids, addresses or records. Returns ids, and the addresses that have no account. */
export function readPeople(call: Call, body: Body, name: string, record?: Content): string[] | undefined {
  const list = body.list(name);
  if (list && list.length > Math.max(mostPeople, record?.people.length ?? 0)) {
    throw againstRule(`You can choose up to ${mostPeople} people.`);
  }
  return list && peopleIn(call, list, record);
}

const peopleIn = (call: Call, list: unknown[], record?: Content): string[] => [
  ...new Set(list.map((entry) => readPerson(call, entry, record)).filter((id) => id !== null)),
];

function readPerson(call: Call, entry: unknown, record?: Content): string | null {
  const { _id, id, userId, email } = (entry && typeof entry === 'object' ? entry : {}) as Record<
    string,
    unknown
  >;
  for (const value of [entry, _id, id, userId, email]) {
    if (typeof value !== 'string') continue;
    if (call.env.data.users.get(value)) return value;
    if (isEmail(value)) return accountAt(call, value, record)?.id ?? cleanEmail(value);
  }
  return null;
}

const sees = ({ env }: Call, { id }: User, record?: Content) =>
  record !== undefined && new Viewer(env.data, id).can(record, 'view');

const isColleague = ({ env, viewer }: Call, { id }: User) =>
  env.data.members.by('user', id).some((row) => viewer.role(row.workspaceId) !== null);

/**
 * The account at an address, if the caller may give it something without an invitation. Both addresses have to be
 * confirmed: a stranger could use one that isn't theirs. The caller's own doesn't matter to people who work with
 * them or see the record anyway.
 */
export function receiverAt(call: Call, address: string, record?: Content): User | undefined {
  const user = confirmedUser(call.env, address);
  const isReached = user && (call.user.emailVerified || isColleague(call, user) || sees(call, user, record));
  return isReached ? user : undefined;
}

/** As `receiverAt`; people who see the record anyway count without a confirmed address too. */
function accountAt(call: Call, address: string, record?: Content): User | undefined {
  const user = userByEmail(call.env, address);
  return user && sees(call, user, record) ? user : receiverAt(call, address, record);
}

const isSameList = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && new Set([...a, ...b]).size === new Set(a).size;

/**
 * The record's new people and shares; undefined if the people stay the same. Autosaves send them each time,
 * so only a change needs the right to assign or share.
 */
export function readChangedPeople(
  call: Call,
  record: Content,
  name: string,
): Pick<Content, 'people' | 'shares'> | undefined {
  const people = readPeople(call, call.body, name, record);
  if (!people || isSameList(people, record.people)) return undefined;
  if (!call.viewer.can(record, record.kind === 'note' ? 'share' : 'assign')) {
    // A stored address may have got an account since.
    if (isSameList(people, peopleIn(call, record.people, record))) return undefined;
    throw forbidden();
  }
  return { people, shares: [...record.shares, ...limitedShares(call, record, people)] };
}

/**
 * Everybody in `record.people` gets the `listedRights`. If the caller lacks some of these, new people get a
 * share with only the others, which counts in place of the `listedRights`.
 */
function limitedShares({ env, user, viewer }: Call, record: Content, people: string[]): Share[] {
  const listed = listedRights[record.kind];
  const rights = listed.filter((right) => viewer.can(record, right));
  // Work that is assigned to somebody is always theirs to do.
  if (record.kind === 'task' || rights.length === listed.length) return [];
  const isNew = (id: string) =>
    env.data.users.get(id) &&
    id !== record.ownerId &&
    !record.people.includes(id) &&
    !record.shares.some((share) => share.userId === id);
  return people.filter(isNew).map((userId) => ({ userId, rights, byUserId: user.id, at: env.stamp() }));
}
