import type { Call } from '../../calls.ts';
import type { Item, Membership } from '../../store/types.ts';
import { touch } from '../records.ts';
import { leaveTeam } from './teams.ts';

/** Ends a membership with everything that came with it: shares, assignments, teams and open invitations. */
export function removeMember(call: Call, { id, workspaceId, userId }: Membership) {
  const { data } = call.env;
  const email = data.users.get(userId)?.email;
  // What was shared with the address before it had an account still names it, and could give access again.
  const isOther = (person: string) => person !== userId && person !== email;
  data.members.delete(id);
  const workspace = data.workspaces.get(workspaceId);
  if (workspace?.offer?.toUserId === userId) data.workspaces.put({ ...workspace, offer: null });
  for (const team of data.teams.by('workspace', workspaceId)) {
    if (team.members.some((row) => row.userId === userId)) leaveTeam(call, team, userId);
  }
  for (const table of [data.projects, data.tasks, data.notes, data.checklists]) {
    for (const record of new Set([...table.by('person', userId), ...table.by('person', email)])) {
      if (record.workspaceId !== workspaceId) continue;
      const people = record.people.filter(isOther);
      const shares = record.shares.filter((share) => share.userId !== userId);
      const isSame = people.length === record.people.length && shares.length === record.shares.length;
      if (!isSame) touch(call, record, { people, shares });
    }
  }
  for (const row of data.invitations.by('email', email)) {
    const { about } = row;
    const place = about.kind === 'workspace' ? about.id : data.find(about.kind, about.id)?.workspaceId;
    if (place === workspaceId && row.answer === null) data.invitations.put({ ...row, answer: 'revoked' });
  }
  for (const checklist of data.checklists.by('workspace', workspaceId)) {
    if (!checklist.items.some((item) => isAssignedTo(item, userId))) continue;
    const items = checklist.items.map((item) =>
      isAssignedTo(item, userId)
        ? { ...item, assignees: item.assignees.filter((row) => row.userId !== userId) }
        : item,
    );
    touch(call, checklist, { items }, null);
  }
}

const isAssignedTo = (item: Item, userId: string) => item.assignees.some((row) => row.userId === userId);
