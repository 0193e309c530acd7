/** Whether two texts differ only by letters that one of them has more, in one place. */
function isOneEdit(text: string, before: string): boolean {
  const [short, long] = text.length < before.length ? [text, before] : [before, text];
  let same = 0;
  while (same < short.length && short[same] === long[same]) same += 1;
  return long.endsWith(short.slice(same));
}

/**
 * The text that somebody saw when they typed the first letter. A field takes a newer text of others while it is
 * open, but a letter that was typed just before may arrive after it: then the user hasn't seen the newer text.
 */
export const seenText = (typed: string, { opened, present }: { opened: string; present: string }): string =>
  isOneEdit(typed, opened) && !isOneEdit(typed, present) ? opened : present;
