import type { Checklist, Content, Item } from '../../store/types.ts';

export const withoutUser = <T extends { userId: string }>(rows: T[], userId: string): T[] =>
  rows.filter((row) => row.userId !== userId);

/**
 * The people and shares of a record without this person; null if there is nothing to take out. What was shared with the
 * address before it had an account still names it, and could give access again.
 */
export function peopleWithout(
  record: Content,
  { id, email }: { id: string; email?: string },
): Pick<Content, 'people' | 'shares'> | null {
  const people = record.people.filter((person) => person !== id && person !== email);
  const shares = withoutUser(record.shares, id);
  const isSame = people.length === record.people.length && shares.length === record.shares.length;
  return isSame ? null : { people, shares };
}

/** The items of a list without this person's assignments; null if there is none. */
export function itemsWithout({ items }: Checklist, userId: string): Item[] | null {
  const isAssigned = ({ assignees }: Item) => assignees.some((row) => row.userId === userId);
  if (!items.some(isAssigned)) return null;
  return items.map((item) =>
    isAssigned(item) ? { ...item, assignees: withoutUser(item.assignees, userId) } : item,
  );
}
