import { darkColors } from './palettes';

/** The pen that one begins to draw with: dark on light paper, light on dark. */
export const defaultInk = (isDark: boolean): string => (isDark ? darkColors.text : '#25282D');

const defaultInks = [defaultInk(false), defaultInk(true)];

/** Replaces the other theme's default ink, which couldn't be seen on this paper, by the one for it. */
export const shownInk = (color: string, isDark: boolean): string =>
  defaultInks.includes(color) ? defaultInk(isDark) : color;
