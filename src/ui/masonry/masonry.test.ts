import { expect, test } from 'vitest';
import { orderUnderPoint, readDrop } from './drop-place';
import { placeMasonry } from './layout';
import { moveKey, moveToColumn, reconcileOrder } from './order';

const measures = (heights: Record<string, number> = {}, columnWidth = 170) => ({
  heights: new Map(Object.entries(heights)),
  columnWidth,
  gap: 12,
  defaultHeight: 180,
});

test('Each card goes under the shorter column, and ties go left', () => {
  const { positions, height } = placeMasonry(['A', 'B', 'C'], measures());
  expect([...positions.values()]).toEqual([
    { left: 0, top: 0 },
    { left: 182, top: 0 },
    { left: 0, top: 192 },
  ]);
  expect(height).toBe(372);
  expect(placeMasonry([], measures()).height).toBe(0);
});

test('A card takes the place of the one it is moved onto', () => {
  expect(moveKey(['A', 'B', 'C', 'D'], 'A', 'C')).toEqual(['B', 'C', 'A', 'D']);
  expect(moveKey(['A', 'B', 'C', 'D'], 'D', 'B')).toEqual(['A', 'D', 'B', 'C']);
  expect(moveToColumn(['A', 'B', 'C'], 'A', 1, measures({ A: 100, B: 300, C: 100 }))).toEqual([
    'B',
    'C',
    'A',
  ]);
});

test.each([
  ['over another card', { x: 200, y: 50 }, ['B', 'A', 'C']],
  ['on an edge that two boxes share', { x: 85, y: 192 }, ['B', 'C', 'A']],
  ['over its own place', { x: 85, y: 50 }, null],
  ['in a gap above the lowest card of the other column', { x: 176, y: 100 }, null],
  ['below the other column', { x: 176, y: 181 }, ['B', 'A', 'C']],
  ['below its own column', { x: 175, y: 900 }, null],
])('The first of three cards, dragged %s', (_, point, order) => {
  expect(orderUnderPoint(['A', 'B', 'C'], 'A', point, measures())).toEqual(order);
});

test('A drop is a move, a hold or nothing', () => {
  expect(readDrop(['A', 'B', 'C'], ['B', 'C', 'A'], 'A', 3)).toEqual({ kind: 'move', from: 0, to: 2 });
  expect(readDrop(['A', 'B'], ['A', 'B'], 'A', 9)).toEqual({ kind: 'hold', at: 0 });
  expect(readDrop(['A', 'B'], ['A', 'B'], 'A', 10)).toBeNull();
  expect(readDrop(['B'], ['B'], 'A', 0)).toBeNull();
});

test('Cards that come and go during a drag keep the arranged order of the rest', () => {
  expect(reconcileOrder(['B', 'C', 'A'], ['A', 'B', 'New'])).toEqual(['B', 'A', 'New']);
  expect(reconcileOrder(['B', 'A'], ['New', 'A', 'B'])).toEqual(['New', 'B', 'A']);
});
