import type { WorkspaceTeam, WorkspaceTeamsData } from '@/data/api';
import type { Language } from '@/i18n/language';
import { holdsWords } from '@/i18n/letter-case';

export type Candidate = NonNullable<WorkspaceTeamsData['candidates']>[number];
export type TeamMember = NonNullable<WorkspaceTeam['members']>[number];

/** Those who are not in the team yet. */
export function newcomers(candidates: readonly Candidate[] = [], team: WorkspaceTeam): Candidate[] {
  const known = new Set((team.members ?? []).map((member) => String(member.userId)));
  return candidates.filter(({ userId }) => !known.has(String(userId)));
}

/** Searches by name and address. */
export function searchCandidates(
  candidates: readonly Candidate[],
  search: string,
  language: Language,
): Candidate[] {
  return candidates.filter(({ user }) =>
    holdsWords(`${user?.fullName ?? ''} ${user?.email ?? ''}`, search.trim(), language),
  );
}

/** Leads can remove members of their team who aren't leads, managers can remove everybody. */
export const canRemove = (member: TeamMember, team: WorkspaceTeam, canManage: boolean): boolean =>
  canManage || (team.myRole === 'lead' && member.role !== 'lead');
