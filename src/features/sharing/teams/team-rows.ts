/*
 * Brings teams and team shares, which carry names and member counts in different places, to one
 * row shape for the teams tab.
 */
import type { TeamShare, TeamShareData } from '@/data/api';
import type { Id } from '@/data/records';

export type TeamRow = {
  id: Id;
  name: string;
  color?: string;
  memberCount: number;
  share?: TeamShare;
};

/** All teams for people who manage them, for others those that have access. Teams with access come first. */
export function teamRows({ canManage, teams = [], shares = [] }: TeamShareData): TeamRow[] {
  const rows: TeamRow[] = canManage
    ? teams.map(({ id, name, color, memberCount }) => ({
        id,
        name: name || '',
        color,
        memberCount: memberCount ?? 0,
        share: shares.find((share) => share.teamId === id),
      }))
    : shares.map((share) => ({
        id: share.teamId,
        name: share.team?.name || '',
        color: share.team?.color,
        memberCount: share.members?.length ?? 0,
        share,
      }));
  // A row with a share counts 1, one without 0: if only `b` has one, 1 - 0 = 1 puts it first.
  // Equal rows give 0 and fall through to the name, compared by Turkish rules.
  return rows.sort(
    (a, b) =>
      Number(b.share !== undefined) - Number(a.share !== undefined) || a.name.localeCompare(b.name, 'tr'),
  );
}
