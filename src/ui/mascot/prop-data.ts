import { KELPO_INK, KELPO_STAR_COLOR, type KelpoShape } from './shape';

/** The magnifying glass that the mascot holds. */
export const KELPO_LENS = {
  /** The drawing is a square of this width. */
  size: 28,
  /** The end of the handle, in that square. The glass turns around it. */
  pivot: { x: 5, y: 23 },
  /** The hand that holds the handle's end, in the mascot's own drawing (`figure-data.ts`). */
  hand: { x: 51, y: 46 },
  shapes: [
    { tag: 'path', d: 'M13 15 5 23', stroke: '#4F7E87', strokeWidth: 3.2, strokeLinecap: 'round' },
    {
      tag: 'circle',
      cx: 18,
      cy: 10,
      r: 7,
      fill: '#FFFFFF',
      fillOpacity: 0.55,
      stroke: KELPO_INK,
      strokeWidth: 2,
    },
    {
      tag: 'path',
      d: 'M14 9.6A4.2 4.2 0 0 1 17.4 6',
      stroke: '#FFFFFF',
      strokeWidth: 1.4,
      strokeLinecap: 'round',
      fill: 'none',
    },
  ] satisfies KelpoShape[],
};

export const KELPO_SPARKLE = {
  viewBox: '-1 -1 2 2',
  shapes: [
    {
      tag: 'path',
      d: 'M0-1 .28-.28 1 0 .28 .28 0 1-.28 .28-1 0-.28-.28Z',
      fill: KELPO_STAR_COLOR,
    },
  ] satisfies KelpoShape[],
};

export const KELPO_MOON: KelpoShape = {
  tag: 'path',
  d: 'M134 11A9 9 0 1 0 143 23.5A7.5 7.5 0 0 1 134 11Z',
  fill: KELPO_STAR_COLOR,
};

/** Four leaves that spring from (42, 64). */
export const KELPO_LEAVES: KelpoShape[] = [
  { tag: 'path', d: 'M42 64C28 56 21 42 25 22C38 32 45 47 42 64Z', fill: '#A0BBA6' },
  { tag: 'path', d: 'M42 64C38 46 43 28 55 16C62 33 57 51 42 64Z', fill: '#8FAF98' },
  { tag: 'path', d: 'M42 64C30 66 17 60 11 47C26 44 38 51 42 64Z', fill: '#7FA08A' },
  { tag: 'path', d: 'M42 64C45 51 56 43 71 43C67 57 56 66 42 64Z', fill: '#6F9480' },
];

/** A flower pot around `x`, from its rim at `top` to the ground at `bottom`. */
export const kelpoPot = (x: number, top: number, bottom: number): KelpoShape[] => [
  {
    tag: 'path',
    d: [
      `M${x - 11} ${top}H${x + 11}L${x + 8.5} ${bottom - 3}`,
      `Q${x + 8} ${bottom} ${x + 5} ${bottom}H${x - 5}`,
      `Q${x - 8} ${bottom} ${x - 8.5} ${bottom - 3}Z`,
    ].join(''),
    fill: '#F3EEE8',
  },
  { tag: 'rect', x: x - 13, y: top - 2, width: 26, height: 5, rx: 2.5, fill: '#E6DCD0' },
];

const FUR = '#C4A78F';

/** A sleeping cat. It lies on the ground at y = 92. */
export const KELPO_CAT: KelpoShape[] = [
  {
    tag: 'path',
    d: 'M66 84C54 88 50 78 56 73C60 70 64 73 62 77',
    stroke: '#B59A85',
    strokeWidth: 6,
    strokeLinecap: 'round',
    fill: 'none',
  },
  { tag: 'ellipse', cx: 88, cy: 79, rx: 26, ry: 13, fill: '#FFFFFF' },
  { tag: 'path', d: 'M64.5 73.5C69 68 78 66 88 66C93 66 97 66.6 100 67.7C97 76 70 82 64.5 73.5Z', fill: FUR },
  {
    tag: 'path',
    d: 'M77 68.5 78.5 73M84 67.5 85 72.5M91 67.5 91.5 72',
    stroke: '#9C7F6B',
    strokeWidth: 1.6,
    strokeLinecap: 'round',
    fill: 'none',
  },
  {
    tag: 'path',
    d: 'M99 72 100 60.5 109 66.5Z',
    fill: FUR,
    stroke: FUR,
    strokeWidth: 1.5,
    strokeLinejoin: 'round',
  },
  {
    tag: 'path',
    d: 'M111 66.5 120 60.5 121 72Z',
    fill: FUR,
    stroke: FUR,
    strokeWidth: 1.5,
    strokeLinejoin: 'round',
  },
  { tag: 'path', d: 'M101 69 101.7 63.5 106 66.5Z', fill: '#F2B8AE' },
  { tag: 'path', d: 'M114 66.5 118.3 63.5 119 69Z', fill: '#F2B8AE' },
  { tag: 'circle', cx: 110, cy: 78, r: 13, fill: '#FFFFFF' },
  { tag: 'path', d: 'M98.3 72.5A13 13 0 0 1 112 65.2C112 71 106 75.5 98.3 72.5Z', fill: FUR },
  {
    tag: 'path',
    d: 'M102 78.5Q104.5 81 107 78.5M113 78.5Q115.5 81 118 78.5',
    stroke: '#5A4A42',
    strokeWidth: 1.2,
    strokeLinecap: 'round',
    fill: 'none',
  },
  {
    tag: 'path',
    d: 'M108.4 82H111.6L110 83.8Z',
    fill: '#E79A8E',
    stroke: '#E79A8E',
    strokeWidth: 0.8,
    strokeLinejoin: 'round',
  },
  { tag: 'ellipse', cx: 103, cy: 90, rx: 7, ry: 3, fill: '#FFFFFF' },
];
