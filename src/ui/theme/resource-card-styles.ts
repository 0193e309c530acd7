import type { ColorPalette } from './palettes';
import { componentTokens } from './tokens';

/** The style fragments that resource cards and their small action buttons share. */
export const createResourceCardStyles = (colors: ColorPalette, isDark = false) =>
  ({
    card: {
      backgroundColor: colors.bg,
      borderRadius: componentTokens.surfaceRadius,
      borderWidth: 1,
      borderColor: colors.border,
    },
    cardSelected: { borderWidth: 2, borderColor: colors.primary, backgroundColor: colors.selectedSoft },
    cardAssigned: { borderLeftWidth: 1, borderColor: colors.primary },
    cardMenuOpen: { zIndex: 100 },
    actionButton: {
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.selected,
      borderRadius: componentTokens.actionRadius,
    },
    actionNeutral: { backgroundColor: colors.selected },
    actionSuccess: { backgroundColor: isDark ? '#29473D' : '#E3ECEA' },
    actionDanger: { backgroundColor: isDark ? '#493033' : '#F3E5E4' },
    actionPressed: { opacity: 0.76, transform: [{ scale: 0.96 }] },
  }) as const;
