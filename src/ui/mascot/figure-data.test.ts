/*
 * Checks the four rules in `figure-data` together, so that pose, eyes and props fit each other.
 */
import { expect, test } from 'vitest';
import { kelpoArmY, kelpoHasOpenEyes, kelpoShowsCoffee, kelpoShowsNightCap } from './figure-data';

// Each row reaches another result of `kelpoArmY`. The last shows that sleep outweighs the morning:
// a cap and no coffee.
test.each([
  ['idle', 'day', { armY: 46, eyes: true, coffee: false, cap: false }],
  ['worried', 'morning', { armY: 49, eyes: true, coffee: true, cap: false }],
  ['happy', 'night', { armY: 31, eyes: false, coffee: false, cap: true }],
  ['sleeping', 'morning', { armY: 51, eyes: false, coffee: false, cap: true }],
] as const)('%s in the %s', (mood, moment, expected) => {
  expect({
    armY: kelpoArmY(mood, moment),
    eyes: kelpoHasOpenEyes(mood),
    coffee: kelpoShowsCoffee(mood, moment),
    cap: kelpoShowsNightCap(mood, moment),
  }).toEqual(expected);
});
