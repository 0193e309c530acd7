import type { ItemImages, ShownItem } from './item';

/** Returns the list after the change. The change can also be applied to any newer list. */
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

/** If somebody has deleted the item in the meantime, it comes back: the new text must not get lost. */
export const rewordItem =
  (before: ShownItem, text: string): ListChange =>
  (items) =>
    holds(items, before.clientId)
      ? patch(items, before.clientId, () => ({ text }))
      : [...items, { ...before, _id: undefined, text }];

/** An item whose text somebody has changed in the meantime stays: the user hasn't seen the new text. */
export const removeItem =
  (before: ShownItem): ListChange =>
  (items) =>
    items.filter(({ clientId, text }) => clientId !== before.clientId || text !== before.text);

/** For an item that the server doesn't know yet. The ticks of all others are sent separately. */
export const tickNewItem =
  (clientId: string, done: boolean): ListChange =>
  (items) =>
    patch(items, clientId, () => ({ done }));

export const changeImages =
  (clientId: string, change: (images: ItemImages) => ItemImages): ListChange =>
  (items) =>
    patch(items, clientId, ({ images = [] }) => ({ images: change(images) }));

/** Items that `clientIds` doesn't contain come last. */
export function putInOrder(clientIds: readonly string[]): ListChange {
  const places = new Map(clientIds.map((clientId, place) => [clientId, place]));
  const placeOf = ({ clientId }: ShownItem) => places.get(clientId) ?? clientIds.length;
  return (items) => [...items].sort((a, b) => placeOf(a) - placeOf(b));
}
