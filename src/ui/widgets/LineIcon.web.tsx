import type { LineIconProps } from './LineIcon';

/** A plain `svg` costs a browser a fraction of the work: long lists have one or two icons in each row. */
export const LineIcon = ({ path, box, size, color, lineWidth = 2 }: LineIconProps) => (
  <svg width={size} height={size} viewBox={`0 0 ${box} ${box}`} fill="none" aria-hidden>
    <path d={path} stroke={color} strokeWidth={lineWidth} strokeLinecap="round" strokeLinejoin="round" />
  </svg>
);
