/*
 * People are matched by whatever names their entries carry, since one person may appear as an id,
 * a record or an address. Names are compared trimmed and in lower case.
 */
import { referenceId } from '@/data/identity';
import type { PersonEntry } from '@/data/people/people-directory';
import type { Id, Person } from '@/data/records';

function namesOf(entry: PersonEntry): string[] {
  const record = typeof entry === 'string' ? { _id: entry } : entry;
  const { _id, id, userId, email } = record as Exclude<PersonEntry, string>;
  const user = (record as { user?: Partial<Person> }).user;
  return [referenceId(userId), user?._id, user?.id, _id, id, email, user?.email]
    .filter((name) => !!name)
    .map((name) => String(name).trim().toLowerCase());
}

/** All entries but the removed people, whom the list may name by any of their ids or by e-mail address. */
export function withoutPeople(
  entries: readonly PersonEntry[],
  removed: readonly Id[],
  directory: readonly PersonEntry[],
): Id[] {
  const gone = new Set(removed.map((id) => id.toLowerCase()));
  // A match makes all names of that entry count as removed. The directory goes first, so "marek"
  // there also adds "m1" and the address before the entries are read.
  for (const names of [...directory, ...entries].map(namesOf)) {
    if (names.some((name) => gone.has(name))) for (const name of names) gone.add(name);
  }
  return entries
    .filter((entry) => !namesOf(entry).some((name) => gone.has(name)))
    .map((entry) => (typeof entry === 'string' ? entry : referenceId(entry.userId) || referenceId(entry)))
    .filter(Boolean);
}
