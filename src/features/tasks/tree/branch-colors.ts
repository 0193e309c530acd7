const MOST = 255;
const FALL = 224;

const alphaAt = (place: number) =>
  Math.round(MOST - FALL * place)
    .toString(16)
    .padStart(2, '0');

/** The gradient of one row's part of the branch line. Over all rows of a branch it fades evenly. */
export const branchColors = (color: string, index: number, count: number): [string, string] => [
  color + alphaAt(index / count),
  color + alphaAt((index + 1) / count),
];
