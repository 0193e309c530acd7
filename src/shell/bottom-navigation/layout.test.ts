/*
 * Checks that a menu is centred on the touch, yet stays 12 from either edge.
 */
import { expect, it } from 'vitest';
import { menuLeft } from './layout';

it.each([
  [200, 125],
  [5, 12],
  [395, 238],
  [undefined, 125],
])('opens a menu touched at %s at %s', (touchX, left) => {
  expect(menuLeft(touchX, 150, 400)).toBe(left);
});
