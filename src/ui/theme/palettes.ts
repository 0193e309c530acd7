export type ColorPalette = Record<
  | 'primary'
  | 'primaryDark'
  | 'primarySurface'
  | 'primaryMedium'
  | 'primaryLight'
  | 'bg'
  | 'card'
  | 'surface'
  | 'surfaceSoft'
  | 'border'
  | 'borderSoft'
  | 'text'
  | 'muted'
  | 'subtleText'
  | 'selected'
  | 'selectedSoft'
  | 'frostBlue'
  | 'complementaryPastel'
  | 'ice'
  | 'frost'
  | 'frostStrong'
  | 'glow'
  | 'backdrop'
  | 'fabIcon'
  | 'searchFab'
  | 'searchFabIcon'
  | 'danger'
  | 'success'
  | 'warning',
  string
> & { fab?: string };

export const lightColors: ColorPalette = {
  primary: '#243F46',
  primaryDark: '#182B30',
  primarySurface: '#E7EDEF',
  primaryMedium: '#446A74',
  primaryLight: '#89ABB3',
  bg: '#f6f7f7',
  card: '#FFFFFF',
  surface: '#ffffff',
  surfaceSoft: '#E3ECEA',
  border: '#D7E1DF',
  borderSoft: '#E3ECEA',
  text: '#243F46',
  muted: '#747D80',
  subtleText: '#9AA3A3',
  selected: '#cfd7d8',
  selectedSoft: '#e5ebeb',
  frostBlue: '#E3ECEA',
  complementaryPastel: '#F4F5F2',
  ice: '#F4F5F2',
  frost: 'rgba(244,245,242,0.76)',
  frostStrong: 'rgba(244,245,242,0.94)',
  glow: 'rgba(36,63,70,0.06)',
  backdrop: 'rgba(24,43,48,0.38)',
  fabIcon: '#f2f5f5',
  searchFab: '#ffffff',
  searchFabIcon: '#4e8694',
  danger: '#B76565',
  success: '#4F806D',
  warning: '#B78A55',
};

export const darkColors: ColorPalette = {
  primary: '#B8CECA',
  primaryDark: '#E3ECEA',
  primarySurface: '#243F46',
  primaryMedium: '#91AAA6',
  primaryLight: '#747D80',
  bg: '#0e181b',
  card: '#1B3035',
  surface: '#20383E',
  surfaceSoft: '#29474E',
  border: '#35545A',
  borderSoft: '#2B484E',
  text: '#F4F5F2',
  muted: '#A8B1B2',
  subtleText: '#747D80',
  selected: '#315159',
  selectedSoft: '#29444A',
  frostBlue: '#315159',
  complementaryPastel: '#20383E',
  ice: '#1B3035',
  frost: 'rgba(32,56,62,0.78)',
  frostStrong: 'rgba(32,56,62,0.94)',
  glow: 'rgba(227,236,234,0.06)',
  backdrop: 'rgba(0,0,0,0.48)',
  fab: '#4F806D',
  fabIcon: '#F4F5F2',
  searchFab: '#29474E',
  searchFabIcon: '#F4F5F2',
  danger: '#D58A8A',
  success: '#79A995',
  warning: '#D0A46E',
};

/** For static styles that stay light in both themes. */
export const colors = lightColors;

/** For texts and icons on `primary`, which is a light colour in the dark theme. */
export const onPrimary = (palette: ColorPalette): string =>
  palette === darkColors ? palette.bg : palette.fabIcon;
