import type { Env } from '../../env.ts';
import type { Content, User } from '../../store/types.ts';

/** The person asked to delete the account, and the time in which they could still cancel that is over. */
export const isGone = (env: Env, { purgeAfter }: User): boolean =>
  purgeAfter !== null && Date.parse(purgeAfter) <= env.now();

/** Clears the data of accounts that are gone, and deletes the workspaces that they own. */
export function clearLeftAccounts(env: Env): void {
  const { data } = env;
  const spacesOf = ({ id }: User) => data.workspaces.by('owner', id).filter((row) => row.deletedAt === null);
  const left = data.users
    .by('leaving', 'yes')
    .filter((user) => isGone(env, user) && spacesOf(user).length > 0);
  if (left.length === 0) return;
  data.store.change(() => {
    for (const user of left) {
      // What they wrote in other people's workspaces stays.
      data.users.put({ ...user, fullName: 'Deleted user', email: '', avatarUrl: '', phone: '' });
      for (const row of spacesOf(user)) data.workspaces.put({ ...row, deletedAt: env.stamp(), offer: null });
      for (const row of data.members.by('user', user.id)) data.members.delete(row.id);
      for (const row of data.friendships.by('user', user.id)) data.friendships.delete(row.id);
      takeOut(env, user);
    }
  });
}

/** Takes somebody out of all teams, assignments and shares. */
export function takeOut({ data, stamp }: Env, { id, email }: User): void {
  const others = <T extends { userId: string }>(rows: T[]) => rows.filter((row) => row.userId !== id);
  for (const team of data.teams.by('user', id)) data.teams.put({ ...team, members: others(team.members) });
  const put = (record: Content) => data.put({ ...record, updatedAt: stamp(record.updatedAt) });
  for (const table of [data.projects, data.tasks, data.notes, data.checklists]) {
    for (const record of new Set([...table.by('person', id), ...table.by('person', email)])) {
      const people = record.people.filter((person) => person !== id && person !== email);
      const shares = others(record.shares);
      if (people.length + shares.length < record.people.length + record.shares.length)
        put({ ...record, people, shares });
    }
  }
  for (const list of data.checklists.all()) {
    if (!list.items.some(({ assignees }) => assignees.some(({ userId }) => userId === id))) continue;
    put({ ...list, items: list.items.map((item) => ({ ...item, assignees: others(item.assignees) })) });
  }
}
