import { expect, test } from 'vitest';
import { firstDrawn, nextDrawn, nextStepSize, piecesOf, type Viewport } from './row-window';

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => `${from + at}`);
const layoutOf = (keys: string[]) => ({ keys, offsets: [0, ...keys.map((_, at) => (at + 1) * 10)] });
const layout = layoutOf(range(0, 199));
/** Five rows show, the first and the last in part. */
const sightAt = (row: number): Viewport => ({ top: row * 10 + 5, height: 40 });
const sorted = (keys: Iterable<string>) => [...keys].sort((one, other) => Number(one) - Number(other));

test('after a far jump the viewport is filled first, in small steps, and only a kept row stays behind', () => {
  const step = { size: 2, isKept: (key: string) => key === '3' };
  const arrivals: string[] = [];
  let drawn: ReadonlySet<string> = new Set(range(0, 12));
  for (let before: typeof drawn | null = null; before !== drawn; ) {
    before = drawn;
    drawn = nextDrawn(before, layout, sightAt(100), step);
    const [come, gone] = [drawn.difference(before), before.difference(drawn)];
    expect(Math.max(come.size, gone.size)).toBeLessThanOrEqual(2);
    arrivals.push(...come);
  }
  expect(arrivals.slice(0, 5)).toEqual(range(100, 104));
  expect(sorted(drawn)).toEqual(['3', ...range(92, 112)]);
});

test.each([
  ['a list opens with its whole sight', [], range(0, 4)],
  ['a new row shows at once', ['0', '2', '3', '4', 'gone'], range(0, 4)],
  ['a branch gets its room first', ['0', '9', '10'], ['0', '9', '10']],
])('%s', (_, before, after) => {
  expect(sorted(firstDrawn(new Set(before), layout, sightAt(0)))).toEqual(after);
});

test('a list that ends above the viewport shows its last rows', () => {
  expect(sorted(firstDrawn(new Set(['500']), layout, sightAt(500)))).toEqual(range(195, 199));
});

test('rows that are not drawn keep their room', () => {
  const pieces = piecesOf(new Set(['2', '3', '7']), layoutOf(range(0, 9)));
  expect(pieces.map((piece) => ('room' in piece ? piece.room : piece.key))).toEqual([
    20,
    '2',
    '3',
    30,
    '7',
    20,
  ]);
});

test('steps grow while frames are quick, and shrink to no less than one row when they are slow', () => {
  const after = (size: number) => [16, 30, 60].map((frameMs) => nextStepSize(size, frameMs));
  expect([1, 4, 8].map(after)).toEqual([
    [2, 1, 1],
    [5, 4, 2],
    [8, 8, 4],
  ]);
});
