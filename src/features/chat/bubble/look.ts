import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppTheme } from '@/ui/theme';

/** Height of the chat's header, without the status bar. */
export const HEADER_HEIGHT = 56;

const SIDE_MARGIN = 14;

/** The measures of a row on this screen. */
export function useBubbleSize() {
  const { width } = useWindowDimensions();
  const { left, right } = useSafeAreaInsets();
  const maxWidth = Math.min(0.78 * (width - left - right - 2 * SIDE_MARGIN), 390);
  return {
    maxWidth,
    picture: Math.min(220, maxWidth - 20),
    marginLeft: Math.max(left, SIDE_MARGIN),
    marginRight: Math.max(right, SIDE_MARGIN),
  };
}

/** Own bubbles are dark in both themes. */
export function useBubbleColors(mine: boolean) {
  const { colors, isDark } = useAppTheme();
  return mine
    ? {
        fill: isDark ? '#193036' : '#243F46',
        text: '#FFFFFF',
        faint: '#C7D5D6',
        inset: 'rgba(255,255,255,0.12)',
      }
    : { fill: colors.surface, text: colors.text, faint: colors.muted, inset: colors.surfaceSoft };
}
