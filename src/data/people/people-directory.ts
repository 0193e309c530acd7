import { referenceId } from '../identity';
import type { Person, Reference } from '../records';

/** A person in a list: an id, an e-mail address, a record, or a membership that contains one. */
export type PersonEntry =
  string | (Partial<Omit<Person, 'userId'>> & { role?: string; userId?: Reference; user?: unknown });

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const firstText = (...values: unknown[]): string => {
  const found = values.find((value) => value && !isRecord(value));
  return found ? String(found) : '';
};

/** The people of an answer, which may wrap them in `users`. */
export function peopleIn(answer: unknown): PersonEntry[] {
  const people = Array.isArray(answer) ? answer : (answer as { users?: unknown } | null)?.users;
  return Array.isArray(people) ? people : [];
}

/** Merges lists of people. Of several entries for one person, the last counts, at the place of the first. */
export function mergeDirectoryUsers(...lists: readonly (readonly PersonEntry[])[]): PersonEntry[] {
  const users = new Map<string, PersonEntry>();
  for (const entry of lists.flat()) {
    if (!isRecord(entry)) continue;
    const user = (isRecord(entry.user) ? { ...entry, ...entry.user } : entry) as Fields;
    const id = firstText(user._id, user.id, referenceId(user.userId as Reference), user.userId, user.email);
    if (id) users.set(id, user as PersonEntry);
  }
  return [...users.values()];
}

function identityOf(entry: PersonEntry): string {
  if (typeof entry === 'string') return entry;
  const person = (isRecord(entry?.user) ? entry.user : entry) as Fields;
  const userId = person?.userId;
  const { _id, id } = isRecord(userId) ? userId : { _id: userId, id: undefined };
  return firstText(_id, id, person?._id, person?.id, person?.email);
}

export type TaskPerson = { _id: string; email: string; fullName: string };

/** The people of a list with the names and addresses that the directory knows. */
export function resolvePeople(
  entries: readonly PersonEntry[],
  directory: readonly PersonEntry[],
): TaskPerson[] {
  const byIdentity = new Map(entries.map((entry) => [identityOf(entry), entry]));
  return [...byIdentity].flatMap(([identity, entry]) => {
    if (!identity) return [];
    const known = (directory.find(
      (user) =>
        isRecord(user) &&
        [user._id, user.id, user.userId, user.email].some((id) => id && String(id) === identity),
    ) ?? {}) as Fields;
    const own = ownRecord(entry);
    const email = firstText(known.email, own.email, identity.includes('@') ? identity : '');
    const fullName = firstText(known.name, known.fullName, own.name, own.fullName, email);
    return fullName ? [{ _id: firstText(known._id, own._id, identity), email, fullName }] : [];
  });
}

function ownRecord(entry: PersonEntry): Fields {
  if (!isRecord(entry)) return {};
  const { user, userId } = entry as Fields;
  return isRecord(user) ? user : isRecord(userId) ? userId : entry;
}
