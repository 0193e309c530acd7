import type { Call } from '../../calls.ts';
import type { Content, Team } from '../../store/types.ts';
import { touch } from '../records.ts';

/** Takes somebody out of a team, with the rights that they had through it. */
export function leaveTeam(call: Call, team: Team, userId: string): Team {
  changeShares(call, team, (share) => {
    const { [userId]: own, ...overrides } = share.overrides;
    return own ? { ...share, overrides } : share;
  });
  const members = team.members.filter((row) => row.userId !== userId);
  return call.env.data.teams.put({ ...team, members });
}

export function dissolveTeam(call: Call, team: Team) {
  changeShares(call, team, () => null);
  call.env.data.teams.delete(team.id);
}

type TeamShare = Content['teamShares'][number];

function changeShares(call: Call, team: Team, change: (share: TeamShare) => TeamShare | null) {
  const { projects, tasks, notes, checklists } = call.env.data;
  for (const table of [projects, tasks, notes, checklists]) {
    for (const record of table.by('workspace', team.workspaceId)) {
      const share = record.teamShares.find((row) => row.teamId === team.id);
      const changed = share && change(share);
      if (changed === share) continue;
      const others = record.teamShares.filter((row) => row !== share);
      touch(call, record, { teamShares: changed ? [...others, changed] : others });
    }
  }
}
