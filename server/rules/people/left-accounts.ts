import type { Env } from '../../env.ts';
import type { User } from '../../store/types.ts';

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
    }
  });
}
