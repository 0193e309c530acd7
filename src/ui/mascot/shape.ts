/** One element of a vector drawing; every field but `tag` and `children` is its attribute. */
export type KelpoShape = {
  tag: 'path' | 'rect' | 'ellipse' | 'circle' | 'g';
  d?: string;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  rx?: number;
  ry?: number;
  cx?: number;
  cy?: number;
  r?: number;
  fill?: string;
  fillOpacity?: number;
  opacity?: number;
  stroke?: string;
  strokeWidth?: number;
  strokeLinecap?: 'round' | 'butt' | 'square';
  strokeLinejoin?: 'round' | 'miter' | 'bevel';
  children?: KelpoShape[];
};

export type KelpoMood = 'idle' | 'worried' | 'happy' | 'sleeping';
export type KelpoMoment = 'day' | 'morning' | 'evening' | 'night';

export const KELPO_INK = '#12333B';
export const KELPO_STAR_COLOR = '#F3C98B';
export const KELPO_PAPER_COLORS = ['#F2B872', '#8CC3C8', '#7E70C2', '#E58B7B'];
