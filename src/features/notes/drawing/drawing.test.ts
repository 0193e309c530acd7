import { expect, test, vi } from 'vitest';
import type { NoteStroke } from '@/data/records';
import { defaultInk, shownInk } from '@/ui/theme/ink';
import { createStrokeGesture, type Touch } from './stroke-gesture';
import {
  anchorStroke,
  buildPath,
  type EditorBlock,
  followBlock,
  pointsOn,
  squeezed,
  squeezeFor,
  stretched,
  strokeShift,
} from './strokes';

const stroke = (...heights: number[]): NoteStroke => ({
  color: '#25282D',
  width: 4,
  points: heights.map((y) => ({ x: 0, y })),
});
/** Blocks with a little room between them. */
const blocks = (...blocks: [top: number, key: string][]): EditorBlock[] =>
  blocks.map(([top, key], place) => ({ top, end: (blocks[place + 1]?.[0] ?? top + 30) - 5, key }));

test('A stroke stays with the words that it was drawn over', () => {
  const before = blocks([10, 'a'], [40, 'b'], [200, 'c']);
  const anchored = anchorStroke(stroke(30, 70), before);
  expect(anchored.anchor).toEqual({ index: 1, key: 'b', top: 40 });
  expect(strokeShift(anchored, blocks([10, 'a'], [40, 'new'], [100, 'b']))).toBe(60);
  // A block whose text was rewritten is found by its index.
  expect(strokeShift(anchored, blocks([10, 'a'], [50, 'other']))).toBe(10);
  expect(strokeShift(anchored, blocks([15, 'a']))).toBe(-25);
  expect(strokeShift(anchored, blocks([10, 'a'], [40, 'c'], [70, 'by noon']))).toBe(0);
  // Of two blocks with the same text the nearer one counts; at the same distance, the first.
  const twins = blocks([0, ''], [20, 'b'], [40, ''], [60, 'b']);
  expect(strokeShift({ ...anchored, anchor: { index: 2, key: 'b', top: 0 } }, twins)).toBe(20);
  expect(anchorStroke(stroke(1), before).anchor).toMatchObject({ index: 0 });
  expect(anchorStroke(stroke(1), [])).not.toHaveProperty('anchor');
  // A pasted picture gets another key once it is stored.
  const [followed] = followBlock([anchored], 'b', 'stored');
  expect(strokeShift(followed!, blocks([10, 'a'], [40, 'new'], [100, 'stored']))).toBe(60);
});

test('A mark stays on its list when items are added to it, and lines above it', () => {
  const mark = anchorStroke(stroke(75), blocks([10, 'Shop'], [70, 'MilkEggs']));
  expect(strokeShift(mark, blocks([10, 'Shop'], [40, 'before noon'], [101, 'MilkEggsFlour']))).toBe(31);
});

test('A mark stays on its line when words are put before it, though another line begins as it did', () => {
  const mark = anchorStroke(stroke(15), blocks([10, 'Milk'], [40, 'Milkshake']));
  expect(strokeShift(mark, blocks([10, 'Oat Milk'], [40, 'Milkshake']))).toBe(0);
});

test('A mark stays on the only words of a paragraph that begins with an empty line', () => {
  const linesAt = (top: number): EditorBlock[] => [
    { top, end: top + 24, key: '', paragraph: { top, end: top + 49, key: 'Salt' } },
    { top: top + 25, end: top + 49, key: 'Salt', paragraph: null },
  ];
  const mark = anchorStroke(stroke(45), linesAt(10));
  expect(strokeShift(mark, [...blocks([10, 'Shop']), ...linesAt(40)])).toBe(30);
});

test('A drawing from before each line was a block stays in its place', () => {
  const now = blocks([10, 'Plan'], [35, 'for May'], [60, 'Ask'], [85, 'Ann'], [110, ''], [135, '']);
  now[0]!.paragraph = { top: 10, end: 55, key: 'Planfor May' };
  now[2]!.paragraph = { top: 60, end: 105, key: 'AskAnn' };
  now[4]!.paragraph = { top: 110, end: 160, key: '' };
  now[1]!.paragraph = now[3]!.paragraph = now[5]!.paragraph = null;
  const anchors = [
    { index: 1, key: 'AskAnn', top: 60 },
    { index: 1, key: 'AskAnn', top: 60, end: 105 },
    { index: 2, key: '', top: 110 },
  ];
  expect(anchors.map((anchor) => strokeShift({ ...stroke(0), anchor }, now))).toEqual([0, 0, 0]);
});

test('A drawing on empty lines moves with the words above it, as a whole', () => {
  const before = blocks([10, 'a'], [40, 'b'], [70, ''], [100, '']);
  const walls = [stroke(72), stroke(72, 300), stroke(300)].map((wall) => anchorStroke(wall, before));
  const shifts = (...after: Parameters<typeof blocks>) =>
    new Set(walls.map((wall) => strokeShift(wall, blocks(...after))));
  // A line is added above, the words below it get longer, and the empty lines are gone.
  expect(shifts([10, 'a'], [40, 'new'], [70, 'b'], [100, ''])).toEqual(new Set([30]));
  expect(shifts([10, 'a'], [40, 'b and more'], [95, ''], [125, ''])).toEqual(new Set([25]));
  expect(shifts([10, 'a'], [40, 'b'])).toEqual(new Set([0]));
  // An underline stays under its words when others are written behind them.
  const underline = anchorStroke(stroke(67), before);
  expect(strokeShift(underline, blocks([10, 'a'], [40, 'b and more'], [95, '']))).toBe(0);
});

test('A drawing from a wider phone fits, and marks on words stay with them', () => {
  const across = (...places: number[]) => ({ ...stroke(), points: places.map((x) => ({ x, y: 0 })) });
  const wide = across(0, 100, 300, 404);
  const squeeze = squeezeFor([wide], 360);
  expect(squeezed(wide, squeeze)).toEqual(across(0, 100, 300, 360));
  // What is drawn on the narrower phone is shown there as it was drawn, up to the edge.
  expect(stretched(across(0, 100, 300, 900), squeeze, 360)).toEqual(wide);
});

test('A mark on a photo stays on the same spot of it, whatever its size', () => {
  const photo = (width: number, top = 100) => [
    { top: 0, end: 90, key: 'a' },
    { top, end: top + width, key: 'img:1', width },
  ];
  const drawn = (...points: [x: number, y: number][]) => ({
    ...stroke(),
    points: points.map(([x, y]) => ({ x, y })),
  });
  const mark = anchorStroke(drawn([116, 140], [216, 180]), photo(300));
  expect(pointsOn(photo(300), mark)).toEqual(mark.points);
  expect(pointsOn(photo(150, 400), mark)).toEqual(drawn([66, 120], [116, 140]).points);
  // It fits by itself on a narrower phone, and makes nothing else narrower there.
  expect(squeezeFor([mark], 200).by).toBe(1);
  // What is drawn beside a small photo isn't a mark on it, nor is a mark on a photo that is gone one on the next.
  const beside = anchorStroke(drawn([60, 140], [300, 140]), photo(128));
  expect(pointsOn(photo(300), beside)).toEqual(beside.points);
  expect(
    pointsOn(
      [
        { top: 0, end: 90, key: 'a' },
        { top: 100, end: 190, key: 'img:2', width: 90 },
      ],
      mark,
    ),
  ).toEqual(mark.points);
});

test.each([
  [[[5, 5]], 0, 'M5 5L5.01 5'],
  [
    [
      [0, 0],
      [10, 0],
    ],
    0,
    'M0 0L10 0',
  ],
  [
    [
      [0, 0],
      [10, 10],
      [20, 0],
    ],
    0,
    'M0 0Q10 10 15 5L20 0',
  ],
  [
    [
      [0, 10],
      [10, 10],
    ],
    4,
    'M0 6L10 6',
  ],
  [[], 0, ''],
  // Others may have sent it: a phone's drawing library would crash the app at it.
  [
    [
      [0, 5],
      [1, 1e39],
      [2, 7],
    ],
    0,
    'M0 5L2 7',
  ],
])('The path of %j, %d higher', (points, dy, path) => {
  expect(
    buildPath(
      points.map(([x, y]) => ({ x: x!, y: y! })),
      dy,
    ),
  ).toBe(path);
});

test('One finger draws, two scroll', () => {
  const canvas = {
    color: 'red',
    strokeWidth: 4,
    height: 500,
    scrollOffset: 100,
    onStroke: vi.fn(),
    onScrollBy: vi.fn(),
    onNeedMoreSpace: vi.fn(),
  };
  const gesture = createStrokeGesture(
    () => canvas,
    () => undefined,
  );
  const at = (...heights: number[]): Touch => ({
    pageX: 30,
    pageY: heights[0]!,
    locationX: 10,
    locationY: heights[0]! - 50,
    touches: heights.map((pageY) => ({ pageX: 30, pageY })),
  });
  gesture.start(at(60));
  gesture.move(at(440));
  gesture.move(at(445));
  gesture.end();
  const points = [110, 490, 495].map((y) => ({ x: 10, y }));
  expect(canvas.onStroke.mock.calls).toEqual([[{ color: 'red', width: 4, points }]]);
  expect(canvas.onNeedMoreSpace).toHaveBeenCalledTimes(1);

  gesture.start(at(60));
  gesture.move(at(60, 100));
  gesture.move(at(80, 120));
  gesture.move(at(90));
  gesture.end();
  expect(canvas.onScrollBy.mock.calls).toEqual([[-20]]);
  expect(canvas.onStroke).toHaveBeenCalledTimes(1);

  // The phone takes the finger: of a step back no mark stays, a long line does.
  for (const [height, drawn] of [
    [90, 1],
    [440, 2],
  ] as const) {
    gesture.start(at(60));
    gesture.move(at(height));
    gesture.cancel();
    expect(canvas.onStroke).toHaveBeenCalledTimes(drawn);
  }
});

test('What was drawn with a default pen can be seen in both themes', () => {
  expect(shownInk(defaultInk(false), true)).toBe(defaultInk(true));
  expect(shownInk(defaultInk(true), false)).toBe(defaultInk(false));
  expect(shownInk('#E36A7E', true)).toBe('#E36A7E');
});
