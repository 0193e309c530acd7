import type { Env } from '../../env.ts';
import type { Content, User } from '../../store/types.ts';
import { itemsWithout, peopleWithout, withoutUser } from './without-user.ts';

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
export function takeOut({ data, stamp }: Env, user: User): void {
  for (const team of data.teams.by('user', user.id))
    data.teams.put({ ...team, members: withoutUser(team.members, user.id) });
  const put = (record: Content) => data.put({ ...record, updatedAt: stamp(record.updatedAt) });
  for (const table of [data.projects, data.tasks, data.notes, data.checklists]) {
    for (const record of new Set([...table.by('person', user.id), ...table.by('person', user.email)])) {
      const rest = peopleWithout(record, user);
      if (rest) put({ ...record, ...rest });
    }
  }
  for (const list of data.checklists.all()) {
    const items = itemsWithout(list, user.id);
    if (items) put({ ...list, items });
  }
}
