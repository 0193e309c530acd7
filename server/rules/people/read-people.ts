import { listedRights } from '../../access.ts';
import type { Body } from '../../body.ts';
import type { Call } from '../../calls.ts';
import { forbidden } from '../../refusals.ts';
import type { Content, Share } from '../../store/types.ts';
import { cleanEmail, isEmail, userByEmail } from './accounts.ts';

/** Reads people given as ids, addresses or records. Returns ids, and the addresses that have no account. */
export function readPeople(call: Call, body: Body, name: string): string[] | undefined {
  const list = body.list(name);
  if (!list) return undefined;
  return [...new Set(list.map((entry) => readPerson(call, entry)).filter((id) => id !== null))];
}

function readPerson(call: Call, entry: unknown): string | null {
  const { _id, id, userId, email } = (entry && typeof entry === 'object' ? entry : {}) as Record<
    string,
    unknown
  >;
  for (const value of [entry, _id, id, userId, email]) {
    if (typeof value !== 'string') continue;
    if (call.env.data.users.get(value)) return value;
    if (isEmail(value)) return userByEmail(call.env, value)?.id ?? cleanEmail(value);
  }
  return null;
}

const isSameList = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && new Set([...a, ...b]).size === new Set(a).size;

/** Only a changed list of people needs the right to change it: autosaves send the old one each time. */
export function readChangedPeople(
  call: Call,
  record: Content,
  name: string,
): Pick<Content, 'people' | 'shares'> | undefined {
  const people = readPeople(call, call.body, name);
  if (!people || isSameList(people, record.people)) return undefined;
  if (!call.viewer.can(record, record.kind === 'note' ? 'share' : 'assign')) throw forbidden();
  return { people, shares: [...record.shares, ...limitedShares(call, record, people)] };
}

/**
 * Everybody in `record.people` gets the `listedRights`, of which the caller may lack some. New people then
 * get a share without those: it counts in place of the `listedRights`.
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
