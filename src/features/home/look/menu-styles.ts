import { StyleSheet } from 'react-native';
import { fonts } from '@/ui/theme';
import {
  MENU_BUTTON_OFFSET,
  MENU_BUTTON_SIZE,
  RADIAL_ITEM_INSET,
  RADIAL_ITEM_SIZE,
  SUBMENU_ROW_GAP,
  SUBMENU_ROW_HEIGHT,
  SUBMENU_WIDTH,
} from '../menu/arc';
import { OWN_LAYER } from './own-layer';
import type { HomePalette } from './palette';
import type { Named } from './surface';

/** The menu button and what opens around it. */
export const menuStyles = (palette: HomePalette) =>
  ({
    menu: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
    scrim: { ...StyleSheet.absoluteFill, ...OWN_LAYER, backgroundColor: palette.scrim },
    menuButton: {
      position: 'absolute',
      right: MENU_BUTTON_OFFSET,
      width: MENU_BUTTON_SIZE,
      height: MENU_BUTTON_SIZE,
      borderRadius: 17,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: palette.accent,
      boxShadow: `0px 6px 12px ${palette.accent}42`,
    },
    menuButtonPressed: { transform: [{ scale: 0.93 }] },
    radialItem: {
      position: 'absolute',
      right: RADIAL_ITEM_INSET,
      width: RADIAL_ITEM_SIZE,
      height: RADIAL_ITEM_SIZE,
    },
    radialIcon: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: palette.line,
      borderRadius: 13,
      backgroundColor: palette.surface,
    },
    radialIconPrimary: { borderColor: palette.accent, backgroundColor: palette.accent },
    radialIconPressed: { transform: [{ scale: 0.92 }] },
    radialBadge: { position: 'absolute', top: 1, right: 3 },
    radialBadgeText: { fontFamily: fonts.bold, fontSize: 9.5, lineHeight: 13, color: palette.accent },
    // Presses between the rows pass through, so that the entries beneath the column stay usable.
    submenu: { position: 'absolute', width: SUBMENU_WIDTH, maxHeight: 380, pointerEvents: 'box-none' },
    submenuList: { gap: SUBMENU_ROW_GAP, pointerEvents: 'box-none' },
    submenuRow: {
      height: SUBMENU_ROW_HEIGHT,
      paddingHorizontal: 5,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 7,
      borderWidth: 1,
      borderColor: palette.line,
      borderRadius: 14,
      boxShadow: '0px 4px 8px rgba(0, 0, 0, 0.1)',
    },
    submenuIcon: { width: 32, height: 32, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
    // The arrow icon has wide blank edges. The label needs their room.
    submenuArrow: { marginHorizontal: -5 },
    submenuText: { flex: 1, fontFamily: fonts.bold, fontSize: 12, color: palette.text },
  }) as const satisfies Named;
