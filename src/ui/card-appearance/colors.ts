import { DEFAULT_WORKSPACE_CARD_COLORS } from '@/data/card-appearance';

/** Sets of colours for cards, in the order in which the editor offers them. */
export const APPEARANCE_THEMES = [
  { key: 'aurora', colors: ['#7C5CFC', '#38C9D4', '#F08AB5'] },
  { key: 'vemra', colors: ['#243F46', '#4F806D', '#89ABB3'] },
  { key: 'ocean', colors: ['#0EA5E9', '#2563EB', '#22D3EE'] },
  { key: 'sunset', colors: ['#F97316', '#EC4899', '#FACC15'] },
  { key: 'forest', colors: ['#16A34A', '#84CC16'] },
  { key: 'lavender', colors: ['#A78BFA', '#F0ABFC'] },
  { key: 'peach', colors: ['#FB923C', '#FDA4AF'] },
  { key: 'midnight', colors: ['#1E3A8A', '#7C3AED'] },
  { key: 'candy', colors: ['#F472B6', '#60A5FA', '#34D399'] },
  { key: 'mono', colors: ['#475569'] },
] as const;

export type AppearanceTheme = (typeof APPEARANCE_THEMES)[number];

export const QUICK_COLORS = [
  '#7C5CFC',
  '#38C9D4',
  '#F08AB5',
  '#F59E42',
  '#E85353',
  '#4CA66A',
  '#2474D2',
  '#263A8B',
  '#243F46',
  '#475569',
] as const;

/** Hue in degrees, the rest in per cent. */
export function hslToHex(hue: number, saturation: number, lightness: number): string {
  const light = lightness / 100;
  const chroma = (1 - Math.abs(2 * light - 1)) * (saturation / 100);
  const sector = hue / 60;
  const second = chroma * (1 - Math.abs((sector % 2) - 1));
  const wheel = [
    [chroma, second, 0],
    [second, chroma, 0],
    [0, chroma, second],
    [0, second, chroma],
    [second, 0, chroma],
    [chroma, 0, second],
  ] as const;
  const channels = wheel[Math.min(5, Math.floor(sector))] ?? wheel[0];
  const hex = channels.map((channel) =>
    Math.round((channel + light - chroma / 2) * 255)
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${hex.join('')}`.toUpperCase();
}

const HUES = [0, 24, 48, 72, 108, 144, 174, 198, 222, 252, 282, 312, 336];

/** Rows from dark to light, each beginning with its grey. */
export const COLOR_SCALE: readonly (readonly string[])[] = [22, 34, 46, 58, 72, 86].map((lightness) => [
  hslToHex(0, 0, lightness),
  ...HUES.map((hue) => hslToHex(hue, 88, lightness)),
]);

const COLOR = /^#[0-9A-F]{6}$/;
export const isColor = (color: string): boolean => COLOR.test(color);

/** The colours to draw a sample with: default ones while the chosen ones are incomplete. */
export function previewColors(colors: readonly string[]): string[] {
  if (colors.length === 0 || !colors.every(isColor)) return DEFAULT_WORKSPACE_CARD_COLORS.slice(0, 2);
  return colors.length === 1 ? [...colors, ...colors] : [...colors];
}
