import type { ItemImages, ShownItem } from './item';

/** Gives the list as it is after the change. It can be made on any newer list too. */
export type ListChange = (items: readonly ShownItem[]) => readonly ShownItem[];

const patch = (
  items: readonly ShownItem[],
  clientId: string,
  change: (item: ShownItem) => Partial<ShownItem>,
): readonly ShownItem[] =>
  items.map((item) => (item.clientId === clientId ? { ...item, ...change(item) } : item));

const holds = (items: readonly ShownItem[], clientId: string) =>
  items.some((item) => item.clientId === clientId);

export const addItem =
  (added: ShownItem): ListChange =>
  (items) =>
    holds(items, added.clientId) ? items : [...items, added];

/** An item that somebody has deleted meanwhile comes back with its new text: what was typed isn't lost. */
export const rewordItem =
  (before: ShownItem, text: string): ListChange =>
  (items) =>
    holds(items, before.clientId)
      ? patch(items, before.clientId, () => ({ text }))
      : [...items, { ...before, _id: undefined, text }];

/** Words that somebody has given it meanwhile were not seen here, and stay. */
export const removeItem =
  (before: ShownItem): ListChange =>
  (items) =>
    items.filter(({ clientId, text }) => clientId !== before.clientId || text !== before.text);

/** For an item that the server doesn't know yet. All others are ticked by themselves. */
export const tickNewItem =
  (clientId: string, done: boolean): ListChange =>
  (items) =>
    patch(items, clientId, () => ({ done }));

export const changeImages =
  (clientId: string, change: (images: ItemImages) => ItemImages): ListChange =>
  (items) =>
    patch(items, clientId, ({ images = [] }) => ({ images: change(images) }));

/** Items that were not there yet when the order was made come after the others. */
export function putInOrder(clientIds: readonly string[]): ListChange {
  const places = new Map(clientIds.map((clientId, place) => [clientId, place]));
  const placeOf = ({ clientId }: ShownItem) => places.get(clientId) ?? clientIds.length;
  return (items) => [...items].sort((a, b) => placeOf(a) - placeOf(b));
}
