import type { Id } from '@/data/records';
import type { ShownItem } from './item';

/** The key under which this device stores an item's place. */
export const orderKeyOf = ({ _id, clientId }: Pick<ShownItem, '_id' | 'clientId'>): string =>
  String(_id ?? clientId);

/** The order in which this device shows a list. `madeOn` is the order that the server had at that time. */
export type OwnOrder = { order: readonly Id[]; madeOn: readonly Id[] };

export function parseOrder(stored: string | null): OwnOrder {
  try {
    const { order, madeOn } = JSON.parse(stored ?? '{}');
    if (Array.isArray(order) && Array.isArray(madeOn)) return { order, madeOn };
  } catch {
    // A damaged value counts as no order.
  }
  return { order: [], madeOn: [] };
}

/** Whether the items that both lists have stand in the same order. */
export function isSameOrder(one: readonly Id[], other: readonly Id[]): boolean {
  const [own, others] = [new Set(one), new Set(other)];
  return String(one.filter((id) => others.has(id))) === String(other.filter((id) => own.has(id)));
}

/** Items in the stored order first, then all others as the list has them. */
export function inStoredOrder(items: readonly ShownItem[], order: readonly Id[]): readonly ShownItem[] {
  if (order.length === 0) return items;
  const places = new Map(order.map((key, place) => [key, place]));
  const placeOf = (item: ShownItem) => places.get(orderKeyOf(item)) ?? order.length;
  return [...items].sort((a, b) => placeOf(a) - placeOf(b));
}

const isSettled = ({ done, completionAnimating }: ShownItem) => !!done && !completionAnimating;

/** Puts done items last, except for those ticked a moment ago: they keep their place for now. */
export const doneLast = (items: readonly ShownItem[]): ShownItem[] => [
  ...items.filter((item) => !isSettled(item)),
  ...items.filter(isSettled),
];
