/*
 * Holds the mascot's drawing as shape lists in one 64 by 76 coordinate system, and the rules that
 * pick parts by mood and moment. `KelpoFigure` asks the rules, then stacks the chosen lists.
 * Within a list, later shapes cover earlier ones.
 */
import { KELPO_INK, type KelpoMoment, type KelpoMood, type KelpoShape } from './shape';

export const KELPO_VIEW_WIDTH = 64;
export const KELPO_VIEW_HEIGHT = 76;
/**
 * The vertical radius of an open eye. Blinks scale it, so they have to start from this value.
 */
export const KELPO_EYE_RADIUS = 2.6;

/**
 * `KELPO_BODY` refers to this id, and `KelpoFigure` replaces it with one of its own for each
 * figure.
 */
export const KELPO_BODY_GRADIENT = {
  id: 'kelpoBody',
  stops: [
    { offset: '0', color: '#CFE5E6' },
    { offset: '1', color: '#6F9FA6' },
  ],
};

const WOOD = '#F1E8DA';
const CREAM = '#F4F1EA';
const BLUSH = '#F0A9A0';
const CAP = '#7E70C2';

/**
 * Without `fill: 'none'` the open curves would be filled in black.
 */
const inkLine = { stroke: KELPO_INK, strokeWidth: 1.8, strokeLinecap: 'round', fill: 'none' } as const;

/**
 * The dark band comes after both rectangles it overlaps, because it covers their seam at y 23.
 */
export const KELPO_BODY: KelpoShape[] = [
  { tag: 'path', d: 'M19 54H45L32 73Z', fill: WOOD, stroke: WOOD, strokeWidth: 1, strokeLinejoin: 'round' },
  {
    tag: 'path',
    d: 'M28.2 67.4H35.8L32 73Z',
    fill: KELPO_INK,
    stroke: KELPO_INK,
    strokeWidth: 1,
    strokeLinejoin: 'round',
  },
  { tag: 'rect', x: 19, y: 10, width: 26, height: 13, rx: 5, fill: '#EEE8DC' },
  { tag: 'rect', x: 19, y: 23, width: 26, height: 31, rx: 2, fill: `url(#${KELPO_BODY_GRADIENT.id})` },
  { tag: 'rect', x: 19, y: 20, width: 26, height: 5, fill: '#2F5A63' },
  { tag: 'ellipse', cx: 23, cy: 42, rx: 2.4, ry: 1.5, fill: BLUSH, opacity: 0.6 },
  { tag: 'ellipse', cx: 41, cy: 42, rx: 2.4, ry: 1.5, fill: BLUSH, opacity: 0.6 },
];

/**
 * Kept apart from the faces so that they can blink. They lie 5.5 to either side of the middle at
 * 32.
 */
export const KELPO_EYES: KelpoShape[] = [26.5, 37.5].map((cx) => ({
  tag: 'ellipse',
  cx,
  cy: 36,
  rx: 2.4,
  ry: KELPO_EYE_RADIUS,
  fill: KELPO_INK,
}));

/**
 * `happy` and `sleeping` draw closed eyes as curves, so `kelpoHasOpenEyes` must be false for them.
 * A new mood needs a decision in both places.
 */
export const KELPO_FACES: Record<KelpoMood, KelpoShape[]> = {
  idle: [{ tag: 'path', d: 'M28.5 42Q32 45.5 35.5 42', ...inkLine }],
  worried: [
    { tag: 'path', d: 'M23.5 30.5 29 32.5M40.5 30.5 35 32.5', ...inkLine },
    { tag: 'path', d: 'M28.5 45Q32 41.5 35.5 45', ...inkLine },
  ],
  happy: [
    { tag: 'path', d: 'M24 37Q26.5 33 29 37M35 37Q37.5 33 40 37', ...inkLine },
    {
      tag: 'path',
      d: 'M27.5 41H36.5Q32 49 27.5 41Z',
      fill: KELPO_INK,
      stroke: KELPO_INK,
      strokeWidth: 1,
      strokeLinejoin: 'round',
    },
  ],
  sleeping: [
    { tag: 'path', d: 'M24 36Q26.5 38.5 29 36M35 36Q37.5 38.5 40 36', ...inkLine },
    { tag: 'ellipse', cx: 32, cy: 43.5, rx: 1.6, ry: 1.3, fill: KELPO_INK },
  ],
};

/** Both arms, from the shoulders to hands at height `y`. */
export const kelpoArms = (y: number): KelpoShape => ({
  tag: 'path',
  d: `M19 38 13 ${y}M45 38 51 ${y}`,
  stroke: '#4F7E87',
  strokeWidth: 3,
  strokeLinecap: 'round',
  fill: 'none',
});

/**
 * The hand height for which the mug is drawn. `kelpoCoffee` shifts it by the difference: a happy
 * hand at 31 gives 31 - 49 = -18, so the mug rises by 18.
 */
const COFFEE_HAND_Y = 49;

/**
 * Steam first, then the mug, whose left edge at x 51 is where the right arm ends.
 */
export const KELPO_COFFEE: KelpoShape[] = [
  {
    tag: 'path',
    d: 'M54 44C52.6 42.3 55.4 40.7 54 39M58 44C56.6 42.3 59.4 40.7 58 39',
    stroke: '#8CC3C8',
    strokeWidth: 1.3,
    strokeLinecap: 'round',
    fill: 'none',
  },
  {
    tag: 'path',
    d: 'M51 47H61V53A4 4 0 0 1 57 57H55A4 4 0 0 1 51 53Z',
    fill: CREAM,
    stroke: KELPO_INK,
    strokeWidth: 1,
  },
];

/** The mug in the right hand, also when the arm is raised. */
export const kelpoCoffee = (handY: number): KelpoShape => ({
  tag: 'g',
  y: handY - COFFEE_HAND_Y,
  children: KELPO_COFFEE,
});

/**
 * The brim runs from 17 to 47, 2 wider than the body on each side.
 */
export const KELPO_NIGHT_CAP: KelpoShape[] = [
  {
    tag: 'path',
    d: 'M18.5 15C18.5 6.5 25 1.5 33 1.5C44 1.5 52.5 8 55 19C51.5 15.5 48.5 14 45.5 15Z',
    fill: CAP,
  },
  { tag: 'rect', x: 17, y: 13, width: 30, height: 4.5, rx: 2.2, fill: CREAM },
  { tag: 'circle', cx: 55, cy: 21, r: 2.8, fill: CREAM },
];

/**
 * Has its own 8 by 18 coordinates, because `Kelpo` draws it in a separate SVG beside the figure.
 */
export const KELPO_ALERT = {
  width: 8,
  height: 18,
  shapes: [
    { tag: 'rect', x: 2, y: 0, width: 4, height: 11, rx: 2, fill: '#D9534F' },
    { tag: 'circle', cx: 4, cy: 15, r: 2.4, fill: '#D9534F' },
  ] satisfies KelpoShape[],
};

/**
 * The mood goes before the moment: a happy figure raises its arms to 31 even in the morning. The
 * other moods hold them at 49 with coffee, otherwise at 46.
 */
export function kelpoArmY(mood: KelpoMood, moment: KelpoMoment): number {
  if (mood === 'happy') return 31;
  if (mood === 'sleeping') return 51;
  return moment === 'morning' ? COFFEE_HAND_Y : 46;
}

export const kelpoHasOpenEyes = (mood: KelpoMood): boolean => mood !== 'happy' && mood !== 'sleeping';

/**
 * A worried or happy figure keeps its mug in the morning, a sleeping one doesn't.
 */
export const kelpoShowsCoffee = (mood: KelpoMood, moment: KelpoMoment): boolean =>
  moment === 'morning' && mood !== 'sleeping';

/**
 * A sleeping figure wears the cap at any time of day, the others only in the evening and at night.
 */
export const kelpoShowsNightCap = (mood: KelpoMood, moment: KelpoMoment): boolean =>
  moment === 'evening' || moment === 'night' || mood === 'sleeping';
