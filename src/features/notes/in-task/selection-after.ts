import { changesBetween, placeAfter } from '../page/changes';

export type Selection = { start: number; end: number };

/** Where the caret is when others have changed the text: with its words. Selected ones stay so if they are the same. */
export function selectionAfter(before: string, { start, end }: Selection, after: string): Selection {
  // With the end of a line in front of it, the first line is compared like all others.
  const changes = changesBetween(`\n${before}`, `\n${after}`);
  // The caret stays behind its last word, though others have added some there. In front of a line it goes along.
  const isInFront = start === end && (end === 0 || before[end - 1] === '\n');
  const outside = isInFront ? changes : changes.filter(([place]) => place !== end + 1);
  const first = placeAfter(changes, start + 1) - 1;
  const last = placeAfter(outside, end + 1) - 1;
  const isKept = start < end && before.slice(start, end) === after.slice(first, last);
  return { start: isKept ? first : last, end: last };
}
