import { withListOrder } from '@/data/list-order/placements';
import { isPinOf } from '@/data/preferences/resource-pins';
import type { Id, IsoTime } from '@/data/records';
import { changedAt } from '@/data/times';

type Dated = { _id: Id; updatedAt?: IsoTime; createdAt?: IsoTime };
type Placements = Parameters<typeof withListOrder>[1];

/** The pinned card, then those that changed last. */
export function newestFirst<T extends Dated>(cards: readonly T[], pinnedId: Id | null): T[] {
  const rank = ({ _id }: Dated) => Number(isPinOf(pinnedId, _id));
  return [...cards].sort((one, other) => rank(other) - rank(one) || changedAt(other) - changedAt(one));
}

/** `cards` in their given order, except for those that the user has moved by hand. */
export const placedByHand = <T extends Dated>(
  cards: readonly T[],
  placements: Placements,
  pinnedId: Id | null,
) => withListOrder(cards, placements, ({ _id }) => isPinOf(pinnedId, _id));
