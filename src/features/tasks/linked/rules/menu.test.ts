/*
 * Checks how badges are counted and where the menu is placed.
 */
import { expect, test } from 'vitest';
import { labelWithCount, menuPlace, sumBadges } from './menu';

test('badges are summed, whatever form they come in', () => {
  expect(sumBadges([{ badge: 3 }, { badge: '2' }, {}, { badge: 'new' }, { badge: null }])).toBe(5);
  expect(labelWithCount({ label: 'Activity', badge: 150 })).toBe('Activity (99+)');
  expect(labelWithCount({ label: 'Activity', badge: 0 })).toBe('Activity');
});

// Three buttons are 3 * 40 + 2 * 4 = 128 high. At 100 the top is 100 + 26 + 2; at 387 the button's
// middle is exactly 400, so it is 387 - 128 - 4.
test.each([
  [100, 128],
  // Exactly in the middle it opens upwards.
  [387, 387 - 132],
])('a column of three beside a button at %i stands at %i', (y, top) => {
  const button = { x: 340, y, width: 26, height: 26 };
  expect(menuPlace(button, 3, { width: 390, height: 800 })).toEqual({ top, right: 21 });
});
