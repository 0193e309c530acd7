import type { LineIconProps } from './LineIcon';

/** A browser draws it by itself, at a fraction of the work: long lists have one or two in each row. */
export const LineIcon = ({ path, box, size, color, lineWidth = 2 }: LineIconProps) => (
  <svg width={size} height={size} viewBox={`0 0 ${box} ${box}`} fill="none" aria-hidden>
    <path d={path} stroke={color} strokeWidth={lineWidth} strokeLinecap="round" strokeLinejoin="round" />
  </svg>
);
