import { offsetOf } from './wheel';

/**
 * Makes a scroll list stop with a row in the middle. Each row has its own offset: Android cuts an interval down to
 * whole pixels, and would stop ever further from the middle, on some phones a third of a row at minute 59.
 */
export const wheelSnap = (size: number) =>
  ({
    snapToOffsets: Array.from({ length: size }, (_, row) => offsetOf(row)),
    decelerationRate: 'fast',
    style: undefined,
  }) as const;
