import type { AssignedItem } from '@/data/api';
import { folded, userIdOf } from '@/data/identity';
import type { AuthUser, Person } from '@/data/records';
import { type AssignedFacts, factsOf } from './item';

function ownerOf(facts: AssignedFacts) {
  const owner = facts.ownerUserId || facts.createdByUserId || facts.ownerId || facts.createdBy;
  const record = typeof owner === 'object' && owner ? (owner as Partial<Person>) : {};
  const id = typeof owner === 'string' ? owner : record._id || record.id;
  return {
    id: id ? String(id) : '',
    email: folded(facts.ownerEmail || facts.createdByEmail || record.email),
    name: record.fullName || record.name,
  };
}

/** Compares ids if both are known, otherwise e-mail addresses. */
export function isOwnedBy(facts: AssignedFacts, user: AuthUser | null): boolean {
  const owner = ownerOf(facts);
  const userId = userIdOf(user);
  if (owner.id && userId) return owner.id === userId;
  return owner.email !== '' && owner.email === folded(user?.email);
}

/** A person as the server lists them: either directly or as the `user` of a membership. */
export type DirectoryEntry = Partial<Person> & { user?: Partial<Person> };

const idsOf = ({ user, userId, id, _id }: DirectoryEntry) => [user?._id, user?.id, userId, id, _id];

export function ownerLabel(item: AssignedItem, directory: readonly DirectoryEntry[]): string {
  const facts = factsOf(item);
  const owner = ownerOf(facts);
  const person = directory.find(
    (entry) =>
      (owner.id !== '' && idsOf(entry).some((id) => id && String(id) === owner.id)) ||
      (owner.email !== '' && folded(entry.user?.email || entry.email) === owner.email),
  );
  return (
    facts.ownerName ||
    facts.ownerFullName ||
    facts.createdByName ||
    owner.name ||
    person?.user?.fullName ||
    person?.fullName ||
    facts.assignedByName ||
    'İçerik sahibi'
  );
}

const personKey = (entry: DirectoryEntry) => entry._id || entry.id || entry.email || '';

/** Adds the people of `read`. They replace known entries of the same people. */
export function mergePeople(
  known: readonly DirectoryEntry[],
  read: readonly DirectoryEntry[] | null | undefined,
): DirectoryEntry[] {
  return [...new Map([...known, ...(read ?? [])].map((entry) => [personKey(entry), entry])).values()];
}
