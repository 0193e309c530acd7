import { folded, referenceId, userIdOf } from '../identity';
import { type Owned, ownerOf } from '../people/resource-owner';
import type { AuthUser, Reference } from '../records';
import { lowerTurkish } from '../turkish';

type PersonEntry =
  | string
  | {
      _id?: string;
      id?: string;
      userId?: Reference;
      email?: string;
      user?: { _id?: string; id?: string; email?: string } | null;
    };

type Assigned = {
  isAssignedToMe?: boolean;
  accessSource?: string | null;
  assignees?: readonly PersonEntry[] | null;
  sharedWith?: readonly PersonEntry[] | null;
};

type MaybeUser = AuthUser | null | undefined;

/** Compares ids if both are known, otherwise e-mail addresses. */
export function isResourceOwnedByUser(resource: Owned | null | undefined, user: MaybeUser): boolean {
  const owner = ownerOf(resource ?? {});
  const userId = userIdOf(user);
  if (owner.id && userId) return owner.id === userId;
  return owner.email !== '' && owner.email === folded(user?.email);
}

function identify(entry: PersonEntry): { id: string; email: string } {
  if (typeof entry === 'string') {
    return entry.includes('@') ? { id: '', email: folded(entry) } : { id: entry, email: '' };
  }
  const id = entry?.user?._id || entry?.user?.id || referenceId(entry?.userId) || entry?.id || entry?._id;
  return { id: id ? String(id) : '', email: folded(entry?.user?.email || entry?.email) };
}

const listOf = (value: unknown): PersonEntry[] => (Array.isArray(value) ? value : []);

export function isResourceAssignedToUser(resource: Assigned | null | undefined, user: MaybeUser): boolean {
  if (resource?.isAssignedToMe || resource?.accessSource?.toLowerCase() === 'assigned') return true;
  const [userId, userEmail] = [userIdOf(user), folded(user?.email)];
  return [...listOf(resource?.assignees), ...listOf(resource?.sharedWith)]
    .map(identify)
    .some(({ id, email }) => (id !== '' && id === userId) || (email !== '' && email === userEmail));
}

/** True also when either address is unknown. */
export function isAssignedByAnotherUser(
  task: { createdByEmail?: string | null } | null | undefined,
  email: string | null | undefined,
): boolean {
  if (!email || !task?.createdByEmail) return true;
  return lowerTurkish(email.trim()) !== lowerTurkish(task.createdByEmail.trim());
}

export const assigneeEmail = (
  assignee: string | { email?: string } | null | undefined,
): string | undefined => (typeof assignee === 'string' ? assignee : assignee?.email);
