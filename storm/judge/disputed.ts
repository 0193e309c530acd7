type Fields = Record<string, unknown>;
type Item = { _id?: string; text?: string };
type Sides = { base: Fields | null; local: Fields; server: Fields | null };

const itemsOf = (copy: Fields | null): Item[] => (Array.isArray(copy?.items) ? copy.items : []);

/**
 * Whether both sides had changed the item that has this text in one of the copies. The choice between two
 * versions of a list decides only about such items.
 */
export function isDisputed(text: string, { base, local, server }: Sides): boolean {
  const id = [server, local, base].flatMap(itemsOf).find((item) => item.text === text)?._id;
  const wordingIn = (copy: Fields | null) => itemsOf(copy).find(({ _id }) => _id === id)?.text;
  const before = id && wordingIn(base);
  return Boolean(before) && wordingIn(local) !== before && wordingIn(server) !== before;
}
