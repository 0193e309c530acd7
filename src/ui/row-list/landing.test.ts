import { expect, test } from 'vitest';
import { edgeScroll, landingIndex, moved, shiftAt } from './landing';

test('a dragged row takes the place of each row whose middle it has passed', () => {
  const heights = [50, 50, 100, 50];
  const land = (from: number, offset: number) => landingIndex(from, offset, 4, (at) => heights[at]!);
  expect([0, 25, 26, 100, 101, 900].map((offset) => land(0, offset))).toEqual([0, 0, 1, 1, 2, 3]);
  expect([-50, -51, -125, -126, -900].map((offset) => land(3, offset))).toEqual([3, 2, 2, 1, 0]);
});

test('the rows between give way, and stand in their new order after the drop', () => {
  const shifts = (from: number, spacer: number) =>
    [0, 1, 2, 3].map((index) => shiftAt(index, from, spacer, 40));
  expect(shifts(0, 2)).toEqual([0, -40, -40, 0]);
  expect(shifts(3, 1)).toEqual([0, 40, 40, 0]);
  expect(moved(['a', 'b', 'c', 'd'], 0, 2)).toEqual(['b', 'c', 'a', 'd']);
  expect(moved(['a', 'b', 'c', 'd'], 3, 1)).toEqual(['a', 'd', 'b', 'c']);
});

test('the list scrolls while the finger is near the end to which it has moved', () => {
  const scroll = (way: number) =>
    [100, 180, 400, 620, 700, 900].map((finger) => edgeScroll(finger, way, 100, 600));
  expect(scroll(-50)).toEqual([-14, 0, 0, 0, 0, 0]);
  expect(scroll(50)).toEqual([0, 0, 0, 0, 14, 14]);
  expect(scroll(5)).toEqual([0, 0, 0, 0, 0, 0]);
});
