import { expect, test } from 'vitest';
import { coverScreen } from './cover-screen';

test.each([
  ['taller', { width: 100, height: 400 }, { width: 200, height: 400, left: -50, top: 0 }],
  ['wider', { width: 300, height: 300 }, { width: 300, height: 600, left: 0, top: -150 }],
])('on a %s screen the picture covers all and is cut evenly', (_, screen, expected) => {
  expect(coverScreen(screen, { width: 100, height: 200 })).toEqual(expected);
});
