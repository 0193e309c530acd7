type Fields = Record<string, unknown>;
type Item = { _id?: string; text?: string };
type Sides = { base: Fields | null; local: Fields; server: Fields | null };

const itemsOf = (copy: Fields | null): Item[] => (Array.isArray(copy?.items) ? copy.items : []);

const wordingIn = (copy: Fields | null, id?: string) => itemsOf(copy).find(({ _id }) => _id === id)?.text;

const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '');

/**
 * The fields that both the phone and the server had changed, and differently. In a conflict, the person decides
 * only about these: whatever they choose, all others keep what either side has written.
 */
export const disputedFields = ({ base, local, server }: Sides): string[] =>
  base && server
    ? Object.keys(local).filter(
        (name) =>
          !isSame(local[name], base[name]) &&
          !isSame(server[name], base[name]) &&
          !isSame(local[name], server[name]),
      )
    : [];

/**
 * Whether the person gave up the phone's value of a field by taking the server's version. If no field is disputed,
 * they were asked about the change as a whole.
 */
export function givesUp(name: string, sides: Sides): boolean {
  const disputed = disputedFields(sides);
  return disputed.length === 0 || disputed.includes(name);
}

/**
 * Whether the person replaced the server's value of a field by keeping the phone's version. If that only repeats the
 * values from before, they have chosen just these.
 */
export function replaces(name: string, sides: Sides): boolean {
  const { base, local } = sides;
  if (!base) return true;
  const isRepetition = Object.keys(local).every((each) => !(each in base) || isSame(local[each], base[each]));
  return isRepetition || disputedFields(sides).includes(name);
}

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
