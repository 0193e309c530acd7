/*
 * Checks the workspace menu's place in a window of 400 by 800, at both limits and between them.
 */
import { expect, it } from 'vitest';
import { hubBarLayout, workspaceMenuPlace } from './layout';

// At x 300 the left edge stops at 400 - 150 - 12 = 238. At y 700 the bottom is 800 - 700 + 8 =
// 108, while y 746 gives only 62 and is raised to the bar's 76.
it.each([
  [4, 700, { left: 12, bottom: 108 }],
  [65, 746, { left: 65, bottom: 76 }],
  [300, 746, { left: 238, bottom: 76 }],
])('opens the menu of a button at %s, %s within the window and above the bar', (x, y, place) => {
  const { menuBottom } = hubBarLayout(400);
  expect(workspaceMenuPlace({ x, y }, { width: 400, height: 800 }, menuBottom)).toEqual(place);
});
