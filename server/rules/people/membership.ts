import type { Call } from '../../calls.ts';
import type { Membership } from '../../store/types.ts';
import { touch } from '../records.ts';
import { leaveTeam } from './teams.ts';
import { itemsWithout, peopleWithout } from './without-user.ts';

/** Ends a membership with everything that came with it: shares, assignments, teams and open invitations. */
export function removeMember(call: Call, { id, workspaceId, userId }: Membership) {
  const { data } = call.env;
  const email = data.users.get(userId)?.email;
  data.members.delete(id);
  const workspace = data.workspaces.get(workspaceId);
  if (workspace?.offer?.toUserId === userId) data.workspaces.put({ ...workspace, offer: null });
  for (const team of data.teams.by('workspace', workspaceId)) {
    if (team.members.some((row) => row.userId === userId)) leaveTeam(call, team, userId);
  }
  for (const table of [data.projects, data.tasks, data.notes, data.checklists]) {
    for (const record of new Set([...table.by('person', userId), ...table.by('person', email)])) {
      if (record.workspaceId !== workspaceId) continue;
      const rest = peopleWithout(record, { id: userId, email });
      if (rest) touch(call, record, rest);
    }
  }
  for (const row of data.invitations.by('email', email)) {
    const { about } = row;
    const place = about.kind === 'workspace' ? about.id : data.find(about.kind, about.id)?.workspaceId;
    if (place === workspaceId && row.answer === null) data.invitations.put({ ...row, answer: 'revoked' });
  }
  for (const checklist of data.checklists.by('workspace', workspaceId)) {
    const items = itemsWithout(checklist, userId);
    if (items) touch(call, checklist, { items }, null);
  }
}
