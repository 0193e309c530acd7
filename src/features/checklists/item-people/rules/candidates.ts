import type { Friend, WorkspaceMember } from '@/data/api';
import type { AuthUser, Id, Person } from '@/data/records';
import { personIdOf } from '../../rules/actors';
import type { ChecklistItemAssignee } from './selection';

export type Candidate = { userId: Id; fullName: string; email: string; avatarUrl: string };

const candidateOf = (person: Partial<Person>): Candidate => ({
  userId: personIdOf(person),
  fullName: person.fullName || person.name || person.email || '',
  email: person.email ?? '',
  avatarUrl: person.avatarUrl ?? '',
});

type Sources = {
  members: readonly WorkspaceMember[];
  friends: readonly Friend[];
  assignees: readonly ChecklistItemAssignee[];
  user: AuthUser | null;
};

/** Everybody with whom an item can be shared, without duplicates, sorted by name. */
export function candidatesOf({ members, friends, assignees, user }: Sources, locale: string): Candidate[] {
  const active = members.filter(({ status = 'active' }) => status === 'active');
  const people = [
    ...active.map((member) => member.user),
    ...friends.map((friend) => friend.user),
    ...assignees,
  ];
  const found = new Map<Id, Candidate>();
  for (const person of people) {
    const candidate = person && candidateOf(person);
    if (!candidate?.userId || candidate.userId === personIdOf(user) || found.has(candidate.userId)) continue;
    found.set(candidate.userId, candidate);
  }
  return [...found.values()].sort((a, b) => a.fullName.localeCompare(b.fullName, locale));
}

/** `fold` makes small and capital letters the same. */
export function findCandidates(
  candidates: readonly Candidate[],
  query: string,
  fold: (text: string) => string,
): readonly Candidate[] {
  const wanted = fold(query.trim());
  return wanted
    ? candidates.filter(({ fullName, email }) => fold(`${fullName} ${email}`).includes(wanted))
    : candidates;
}
