import type { AvatarUser } from '@/ui/widgets';

type PersonRecord = {
  _id?: unknown;
  id?: unknown;
  userId?: unknown;
  email?: string | null;
  name?: string | null;
  fullName?: string | null;
  displayName?: string | null;
  firstName?: string | null;
  username?: string | null;
};

/** An id, an e-mail address, a person, or a record that holds one under `user`. */
export type AssigneeEntry = string | (PersonRecord & { user?: unknown }) | null | undefined;

const SHOWN = 3;

const isRecord = (value: unknown): value is PersonRecord => typeof value === 'object' && value !== null;
const key = (value: unknown) => String(value ?? '').toLowerCase();

const personOf = (entry: PersonRecord & { user?: unknown }): PersonRecord =>
  isRecord(entry.user) ? entry.user : entry;

/** All ids and e-mail addresses by which an entry may be found. */
function identityKeys(entry: AssigneeEntry): string[] {
  if (!isRecord(entry)) return entry ? [key(entry)] : [];
  const person = personOf(entry);
  const { userId } = person;
  const linked = isRecord(userId) ? [userId._id, userId.id] : [userId];
  const own = typeof entry.user === 'string' ? entry.user : '';
  return [person._id, person.id, ...linked, person.email, own].map(key).filter(Boolean);
}

/** For each id and e-mail address, the index of the first user who has it. */
function placesByName(users: readonly AssigneeEntry[]): ReadonlyMap<string, number> {
  const places = new Map<string, number>();
  for (const [place, user] of users.entries()) {
    for (const name of identityKeys(user)) if (!places.has(name)) places.set(name, place);
  }
  return places;
}

function personBehind(entry: AssigneeEntry): PersonRecord | null {
  if (isRecord(entry)) return personOf(entry);
  return entry?.includes('@') ? { email: entry } : null;
}

const hasName = ({ name, fullName, displayName, firstName, username, email }: PersonRecord): boolean =>
  !!(name || fullName || displayName || firstName || username || email);

/** The people whom a card shows, each once, and how many more there are. */
export function shownAssignees(
  values: readonly AssigneeEntry[] | null | undefined,
  users: readonly AssigneeEntry[] | null | undefined,
): { shown: AvatarUser[]; hidden: number } {
  const all = users ?? [];
  const places = placesByName(all);
  const seen = new Set<string>();
  const people = (values ?? []).flatMap((entry) => {
    const known = identityKeys(entry).flatMap((name) => places.get(name) ?? []);
    const person = personBehind(known.length > 0 ? all[Math.min(...known)] : entry);
    if (!person || !hasName(person)) return [];
    const identity = key(person.email || person._id || person.id);
    if (identity && seen.has(identity)) return [];
    seen.add(identity);
    return [person];
  });
  return { shown: people.slice(0, SHOWN), hidden: Math.max(0, people.length - SHOWN) };
}
