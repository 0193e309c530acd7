import type { ItemImages, ShownItem } from './item';

/** Changes a list. It works on any version of the list, so it can be applied again to a newer one. */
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

/** A text that the user has typed into an item, and the item as its field showed it before. */
export type Rewording = { before: ShownItem; text: string };

const isShown = (items: readonly ShownItem[], clientId: string) =>
  items.some((item) => item.clientId === clientId && !item.isArchived);

/**
 * If somebody has deleted or archived the item in the meantime, a new one gets the text, which must not be
 * lost.
 */
export function rewordItem({ before, text }: Rewording): ListChange {
  const replacement = { ...before, _id: undefined, clientId: `${before.clientId}+`, text };
  return (items) => {
    const present = [before, replacement].find(({ clientId }) => isShown(items, clientId));
    return present ? patch(items, present.clientId, () => ({ text })) : [...items, replacement];
  };
}

/** Leaves the item as it is, and gives the text to a new one. Later texts with the same `key` replace it there. */
export const writeBeside = ({ before, text }: Rewording, key: string): ListChange =>
  rewordItem({ before: { ...before, clientId: `${before.clientId} ${key}`, images: [] }, text });

/** Whether somebody else has changed the text too, so that the user has to choose between the two. */
export const isDisputed = (items: readonly ShownItem[], { before, text }: Rewording): boolean =>
  items.some(
    (item) =>
      item.clientId === before.clientId &&
      !item.isArchived &&
      item.text !== before.text &&
      item.text !== text,
  );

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
