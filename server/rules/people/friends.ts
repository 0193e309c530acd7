import type { Data } from '../../store/data.ts';
import type { Friendship } from '../../store/types.ts';

/** The other person in a friendship. */
export const friendOf = ({ userIds: [from, to] }: Friendship, userId: string) =>
  from === userId ? to : from;

export const friendsOf = (data: Data, userId: string): string[] =>
  data.friendships
    .by('user', userId)
    .filter((row) => row.isAccepted)
    .map((row) => friendOf(row, userId));
