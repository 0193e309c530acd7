import { expect, test } from 'vitest';
import { createWheel, stepped, valueAt } from './wheel';

test('steps go round, scrolling ends at the ends', () => {
  expect([stepped(23, 1, 24), stepped(0, -1, 60)]).toEqual([0, 59]);
  expect([valueAt(-30, 24), valueAt(83, 24), valueAt(85, 24), valueAt(9999, 24)]).toEqual([0, 1, 2, 23]);
});

test('the value follows the scroll row by row', () => {
  const wheel = createWheel(60, 0);
  expect([10, 30, 50, 90].map((offset) => wheel.follow(offset))).toEqual([null, 1, null, 2]);
});

test('reports from before a jump has arrived change nothing', () => {
  const wheel = createWheel(60, 10);
  wheel.jump(10);
  expect(wheel.follow(0)).toBeNull();
  expect(wheel.follow(560)).toBeNull();
  expect(wheel.follow(616)).toBe(11);

  wheel.jump(30);
  expect(wheel.follow(620)).toBeNull();
  wheel.grab();
  expect(wheel.follow(672)).toBe(12);
});

test('a wheel that already stands at its value is free at once', () => {
  const wheel = createWheel(60, 0);
  wheel.jump(0);
  expect(wheel.follow(200)).toBe(4);
});
