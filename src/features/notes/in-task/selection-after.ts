import { changesBetween, placeAfter } from '../page/changes';

export type Selection = { start: number; end: number };

/**
 * A text to compare. With the end of a line in front of it, the first line is compared like all others. A "<" begins
 * no tag here, so another sign stands for it.
 */
const lines = (text: string) => `\n${text.replaceAll('<', '\0')}`;

/** Where the caret is when others have changed the text: with its words. Selected ones stay so if they are the same. */
export function selectionAfter(before: string, { start, end }: Selection, after: string): Selection {
  const changes = changesBetween(lines(before), lines(after));
  const find = (within: typeof changes, place: number) => Math.max(0, placeAfter(within, place + 1) - 1);
  // The caret stays behind its last word, though others have added some there. In front of a line it goes along.
  const isInFront = start === end && (end === 0 || before[end - 1] === '\n');
  const outside = isInFront ? changes : changes.filter(([place]) => place !== end + 1);
  const first = find(changes, start);
  const last = find(outside, end);
  const isKept = start < end && before.slice(start, end) === after.slice(first, last);
  return { start: isKept ? first : last, end: last };
}
