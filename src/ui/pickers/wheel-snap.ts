import { ROW_HEIGHT } from './wheel';

/** Makes a scroll list stop with a row in the middle. */
export const wheelSnap = {
  snapToInterval: ROW_HEIGHT,
  snapToAlignment: 'start',
  decelerationRate: 'fast',
  style: undefined,
} as const;
