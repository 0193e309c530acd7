/*
 * Holds the bell as a list of paths for `Shapes`, whose coordinates fit the view box that
 * `KelpoBellIcon` builds from `BELL_SIZE`.
 */
import type { KelpoShape } from './shape';

/**
 * `as const` keeps 'round' a literal type, which would otherwise widen to string.
 */
const metal = {
  fill: '#BFE7F0',
  stroke: '#315D69',
  strokeWidth: 2.6,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;

/** The ringing bell in its own 38 × 38 box. */
export const KELPO_BELL: KelpoShape[] = [
  {
    tag: 'path',
    d: 'M9.8 7.6 6.4 4.2M7 13.6 2.4 12.2',
    stroke: '#F4B72B',
    strokeWidth: 2.8,
    strokeLinecap: 'round',
    fill: 'none',
  },
  {
    tag: 'path',
    d: 'M20 5.5C13.5 5.5 10.5 10 10.5 16V22L7.5 27.5H32.5L29.5 22V16C29.5 10 26.5 5.5 20 5.5Z',
    ...metal,
  },
  { tag: 'path', d: 'M16 32Q20 38 24 32', ...metal },
];
