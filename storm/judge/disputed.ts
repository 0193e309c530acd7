type Fields = Record<string, unknown>;
type Item = { _id?: string; text?: string };
type Sides = { base: Fields | null; local: Fields; server: Fields | null };

const itemsOf = (copy: Fields | null): Item[] => (Array.isArray(copy?.items) ? copy.items : []);

const wordingIn = (copy: Fields | null, id?: string) => itemsOf(copy).find(({ _id }) => _id === id)?.text;

/**
 * Whether both the phone and the server had changed the checklist item that has this text in any of the three
 * versions. In a conflict, the person decides only about such items: all others are merged.
 */
export function isDisputed(text: string, { base, local, server }: Sides): boolean {
  const id = [server, local, base].flatMap(itemsOf).find((item) => item.text === text)?._id;
  const before = id && wordingIn(base, id);
  return Boolean(before) && wordingIn(local, id) !== before && wordingIn(server, id) !== before;
}

/**
 * Whether the item for which the phone has this text was changed on the server after the person had seen the
 * server's version. Then the newer text counts, whatever the person chooses.
 */
export function hasNewerWords(
  text: string,
  local: Fields,
  shown: Fields | null,
  present: Fields | null,
): boolean {
  const id = itemsOf(local).find((item) => item.text === text)?._id;
  return Boolean(id) && wordingIn(shown, id) !== wordingIn(present, id);
}
