import { darkColors } from '@/ui/theme/palettes';

export const PALETTE = ['#25282D', '#E36A7E', '#E4A24A', '#3AA57D', '#5278C7', '#8C67B5'] as const;
export const WIDTHS = [2, 4, 7] as const;

/** The pen that one begins with: dark on light paper, light on dark. */
export const defaultInk = (isDark: boolean): string => (isDark ? darkColors.text : PALETTE[0]);

const defaultInks = [defaultInk(false), defaultInk(true)];

/** Replaces the other theme's default ink, which couldn't be seen on this background, by this theme's. */
export const shownInk = (color: string, isDark: boolean): string =>
  defaultInks.includes(color) ? defaultInk(isDark) : color;
