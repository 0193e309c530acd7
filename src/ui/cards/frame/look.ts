/**
 * Picks the colours and shadows of a card's frame from its variant, the colour scheme and two
 * flags. `frameLook` turns `isDark` into the key `light` or `dark` once and reads each table with
 * it; an unknown variant gets the label colour of a project. A glowing card gets the fainter
 * shadow.
 */
export type FolderCardVariant = 'project' | 'checklist' | 'note';

const LABEL_COLORS = {
  project: { light: '#718991', dark: '#abc4ca' },
  checklist: { light: '#a9beb3', dark: '#9eb8a7' },
  note: { light: '#cfb5a4', dark: '#c9bdb6' },
} as const;

const SHADOWS = {
  light: '0px 6px 12px -7px rgba(24, 49, 55, 0.26), 0px 2px 5px -3px rgba(24, 49, 55, 0.16)',
  dark: '0px 6px 13px -7px rgba(0, 0, 0, 0.62), 0px 2px 5px -3px rgba(0, 0, 0, 0.42)',
};
const SHADOWS_OVER_GLOW = {
  light: '0px 1px 3px rgba(24, 49, 55, 0.08)',
  dark: '0px 1px 3px rgba(0, 0, 0, 0.35)',
};

/** Project cards stand out a little, on a shadow in the main colour. */
const PROJECT_SHADOW = {
  light: '0px 3px 7px rgba(36, 63, 70, 0.13)',
  dark: '0px 3px 7px rgba(184, 206, 202, 0.2)',
};

const MENU_ICONS = { light: '#29434A', dark: '#E7EFED' };

export const faceColor = (isDark: boolean): string => (isDark ? '#1B3035' : '#FFFFFF');

/**
 * `standsOut` adds to the chosen shadow instead of replacing it: the strings are joined with a
 * comma, as a box shadow list wants, so a glowing card can stand out too.
 */
export function frameLook(variant: FolderCardVariant, isDark: boolean, glows: boolean, standsOut: boolean) {
  const scheme = isDark ? 'dark' : 'light';
  const shadow = (glows ? SHADOWS_OVER_GLOW : SHADOWS)[scheme];
  return {
    label: (LABEL_COLORS[variant] ?? LABEL_COLORS.project)[scheme],
    shadow: standsOut ? `${shadow}, ${PROJECT_SHADOW[scheme]}` : shadow,
    menuIcon: MENU_ICONS[scheme],
  };
}
