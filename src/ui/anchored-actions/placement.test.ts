import { expect, test } from 'vitest';
import { columnRight, columnTop, placeColumn } from './placement';

const window = { width: 400, height: 800 };
const insets = { top: 24, bottom: 16 };

test.each([
  ['below, where it fits', { y: 100 }, 3, { top: 136, right: 20 }],
  ['above, near the bottom', { y: 700 }, 3, { top: 568, right: 20 }],
  ['below, with more room there', { y: 300 }, 12, { top: 336, right: 20 }],
  ['above, with more room there', { y: 500 }, 12, { top: -28, right: 20 }],
  ['clear of the right edge', { y: 100, x: 365 }, 1, { top: 136, right: 4 }],
])('%s', (_, place, count, position) => {
  expect(placeColumn({ x: 345, width: 35, height: 32, ...place }, count, insets, window)).toEqual(position);
});

test('a drawn column is kept between the system bars, and in the window', () => {
  const tops = [-28, 300, 790].map((top) => columnTop(top, 128, 800, insets));
  expect(tops).toEqual([32, 300, 648]);
  expect(columnTop(300, 900, 800, insets)).toBe(32);
  expect([14, 365].map((right) => columnRight(right, 190, 400))).toEqual([14, 202]);
});
