import type { TextStyle, ViewStyle } from 'react-native';
import { componentTokens } from '@/ui/theme';
import type { HomePalette } from './palette';

/** The common look of home's cards. A flat one has no shadow. */
export const surfaceOf = (palette: HomePalette, flat: boolean) => ({
  borderWidth: 1,
  borderColor: palette.line,
  borderRadius: componentTokens.surfaceRadius,
  backgroundColor: palette.card,
  boxShadow: flat ? 'none' : `0px 2px 7px ${palette.accent}0F`,
});

export type Surface = ReturnType<typeof surfaceOf>;
export type Named = Record<string, ViewStyle | TextStyle>;
