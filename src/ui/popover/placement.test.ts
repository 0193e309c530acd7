import { expect, it } from 'vitest';
import { placePopover } from './placement';

const layer = { x: 0, y: 20, width: 400, height: 700 };

it.each([
  [
    'below an anchor near the top',
    { x: 100, y: 120, width: 40, height: 30 },
    true,
    15.5,
    { top: 138, right: 260 },
  ],
  [
    'above an anchor further down',
    { x: 100, y: 320, width: 10, height: 30 },
    false,
    6,
    { top: 0, right: 290, height: 292 },
  ],
  [
    'above from the very threshold on',
    { x: 100, y: 160, width: 40, height: 30 },
    false,
    15.5,
    { top: 0, right: 260, height: 132 },
  ],
  ['clear of the right edge', { x: 360, y: 120, width: 40, height: 30 }, true, 15.5, { top: 138, right: 8 }],
])('%s', (_, anchor, below, arrowRight, frame) => {
  expect(placePopover(anchor, layer)).toEqual({ placement: { below, arrowRight }, frame });
});
