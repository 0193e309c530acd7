import { folded, referenceId, userIdOf } from '../identity';
import type { AuthUser, Person, Reference } from '../records';

export type Owned = {
  ownerUserId?: unknown;
  createdByUserId?: unknown;
  ownerId?: unknown;
  ownerEmail?: string | null;
  createdByEmail?: string | null;
  ownerName?: string | null;
  ownerFullName?: string | null;
  createdByName?: string | null;
};
type Member = Partial<Person> & { user?: Partial<Person> | null };

export function ownerOf(record: Owned) {
  const owner = record.ownerUserId || record.createdByUserId || record.ownerId;
  const person = typeof owner === 'object' ? (owner as Partial<Person> | null) : null;
  return {
    person,
    id: referenceId(owner as Reference),
    email: folded(record.ownerEmail || record.createdByEmail || person?.email),
  };
}

/** Compares ids if both are known, otherwise e-mail addresses. False if the owner is unknown. */
export function isOwnedByAnotherUser(record: Owned, user: AuthUser | null | undefined): boolean {
  const owner = ownerOf(record);
  const userId = userIdOf(user);
  if (owner.id && userId) return owner.id !== userId;
  const userEmail = folded(user?.email);
  return owner.email !== '' && userEmail !== '' && owner.email !== userEmail;
}

export function ownerDisplayName(record: Owned, members: readonly Member[], nobody: string): string {
  const { person, id, email } = ownerOf(record);
  const isOwner = ({ user, ...entry }: Member) => {
    const memberId = user?._id || user?.id || entry.userId || entry.id || entry._id;
    const memberEmail = folded(user?.email || entry.email);
    return (id !== '' && String(memberId ?? '') === id) || (email !== '' && memberEmail === email);
  };
  const known = record.ownerName || record.ownerFullName || record.createdByName;
  const member = members.find(isOwner);
  return known || person?.fullName || person?.name || member?.user?.fullName || member?.fullName || nobody;
}
