/** What differs between two texts: where it starts in the first, and how long it is in each. */
export type Change = [start: number, before: number, after: number];

/** Lines with the tags or the ends of blocks before them, then words: nothing new is ever cut within a word. */
const PIECES = [/(?:\n|<[^<>]*>)+[^\n<]*|[^\n<]+|</g, /<[^<>]*>|[\p{L}\p{M}\p{N}]+|[\s\S]/gu];

/** Two lists that differ in more pieces would take too long. What is between their equal ends is one change then. */
const MOST_CHANGES = 1000;

type Run = { a: number; b: number; length: number; earlier: Run | null };

/** The equal pieces on the shortest way from one list to the other (Myers' algorithm), the last ones first. */
function equalRuns(a: readonly string[], b: readonly string[]): Run | null {
  if (Math.abs(a.length - b.length) > MOST_CHANGES) return null;
  const most = Math.min(MOST_CHANGES, a.length + b.length);
  // How far each diagonal has come in `a`, and its equal pieces until there.
  const places = new Int32Array(2 * most + 3);
  const runs: (Run | null)[] = Array.from(places, () => null);
  for (let changes = 0; changes <= most; changes += 1) {
    for (let diagonal = -changes; diagonal <= changes; diagonal += 2) {
      const at = diagonal + most + 1;
      const isAdded = diagonal === -changes || (diagonal < changes && places[at - 1]! < places[at + 1]!);
      const start = isAdded ? places[at + 1]! : places[at - 1]! + 1;
      let run = runs[isAdded ? at + 1 : at - 1]!;
      let place = start;
      while (place < a.length && a[place] === b[place - diagonal]) place += 1;
      if (place > start) run = { a: start, b: start - diagonal, length: place - start, earlier: run };
      if (place >= a.length && place - diagonal >= b.length) return run;
      places[at] = place;
      runs[at] = run;
    }
  }
  return null;
}

function compare(before: string, after: string, offset: number, [pieces, ...finer]: RegExp[]): Change[] {
  if (before === after) return [];
  if (!pieces || !before || !after) return [[offset, before.length, after.length]];
  const a = before.match(pieces)!;
  const b = after.match(pieces)!;
  let start = 0;
  while (start < a.length && a[start] === b[start]) start += 1;
  let end = 0;
  while (end < Math.min(a.length, b.length) - start && a.at(-1 - end) === b.at(-1 - end)) end += 1;
  const runs = [{ a: a.length - end, b: b.length - end, length: end }];
  const middle = equalRuns(a.slice(start, a.length - end), b.slice(start, b.length - end));
  for (let run = middle; run; run = run.earlier)
    runs.unshift({ a: start + run.a, b: start + run.b, length: run.length });
  runs.unshift({ a: 0, b: 0, length: start });

  const changes: Change[] = [];
  let place = offset;
  let [endA, endB] = [0, 0];
  for (const run of runs) {
    const old = a.slice(endA, run.a).join('');
    changes.push(...compare(old, b.slice(endB, run.b).join(''), place, finer));
    [endA, endB] = [run.a + run.length, run.b + run.length];
    place += old.length + a.slice(run.a, endA).join('').length;
  }
  return changes;
}

/** The changes that lead from one text to another, whole words each. */
export const changesBetween = (before: string, after: string): Change[] => compare(before, after, 0, PIECES);

/** Where a place is after the changes. What was within one is behind it. */
export function placeAfter(changes: readonly Change[], place: number): number {
  let shift = 0;
  for (const [start, before, after] of changes) {
    if (place < start || (place === start && before > 0)) break;
    shift += after - Math.min(before, place - start);
  }
  return place + shift;
}
