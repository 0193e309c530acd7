import { expect, test } from 'vitest';
import { arcOffset, columnPlace } from './arc';

test('five entries lie on a quarter of a circle, and their columns within the screen', () => {
  const places = [0, 1, 2, 3, 4].map((index) => {
    const { dx, dy } = arcOffset(index, 5);
    return [dx, dy].map((value) => Number(value.toFixed(2)) + 0);
  });
  expect(places).toEqual([
    [-133, 0],
    [-122.88, -50.9],
    [-94.05, -94.05],
    [-50.9, -122.88],
    [0, -133],
  ]);
  const add = columnPlace(2, 5);
  expect([add.right, add.bottom]).toEqual([12, expect.closeTo(167.05, 1)]);
  const workspace = columnPlace(0, 5);
  expect([workspace.right, workspace.bottom]).toEqual([expect.closeTo(36), expect.closeTo(73)]);
});
