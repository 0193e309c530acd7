import type { Id } from '@/data/records';
import type { ShownItem } from './item';

/** By what the device remembers an item's place. */
export const orderKeyOf = ({ _id, clientId }: Pick<ShownItem, '_id' | 'clientId'>): string =>
  String(_id ?? clientId);

export function parseOrder(stored: string | null): Id[] {
  try {
    const order: unknown = JSON.parse(stored ?? '[]');
    return Array.isArray(order) ? order.map(String) : [];
  } catch {
    return [];
  }
}

/** Those in the remembered order first, all others as the list has them. */
export function inStoredOrder(items: readonly ShownItem[], order: readonly Id[]): readonly ShownItem[] {
  if (order.length === 0) return items;
  const places = new Map(order.map((key, place) => [key, place]));
  const placeOf = (item: ShownItem) => places.get(orderKeyOf(item)) ?? order.length;
  return [...items].sort((a, b) => placeOf(a) - placeOf(b));
}

const isSettled = ({ done, completionAnimating }: ShownItem) => !!done && !completionAnimating;

/** Done items last. One that was ticked a moment ago still stands among the others. */
export const doneLast = (items: readonly ShownItem[]): ShownItem[] => [
  ...items.filter((item) => !isSettled(item)),
  ...items.filter(isSettled),
];
