import { componentTokens, fonts } from '@/ui/theme';
import type { HomePalette } from './palette';
import type { Named, Surface } from './surface';

/** The strip of the coming days and the card of the chosen one. */
export const dayStyles = (palette: HomePalette, surface: Surface) =>
  ({
    days: { flexDirection: 'row', gap: 6 },
    day: {
      flex: 1,
      minHeight: 60,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 2,
      borderWidth: 1,
      borderColor: palette.line,
      borderRadius: componentTokens.actionRadius,
      backgroundColor: palette.card,
    },
    dayActive: { borderColor: palette.accent, backgroundColor: palette.accent },
    dayName: { fontFamily: fonts.medium, fontSize: 10, lineHeight: 14, color: palette.muted },
    // For "tomorrow": a whole word beside the short names of the other days.
    dayNameLong: { fontSize: 8, letterSpacing: -0.4 },
    dayNameActive: { color: palette.onAccent },
    dayNumber: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 18, color: palette.text },
    dayNumberActive: { color: palette.onAccent },
    dayDots: { height: 4, flexDirection: 'row', gap: 2 },
    dayDot: { width: 4, height: 4, borderRadius: 2, backgroundColor: palette.workDot },
    dayDotActive: { backgroundColor: palette.onAccent },
    dayCard: { ...surface, padding: 12, gap: 4 },
    dayTitle: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 17, color: palette.muted },
    dayItem: { minHeight: 34, paddingVertical: 6, flexDirection: 'row', alignItems: 'center', gap: 8 },
    // Swipeable rows have padding. This margin aligns their text with that of the other rows.
    daySwipe: { marginHorizontal: -4 },
    dayItemSwipe: { paddingHorizontal: 4, backgroundColor: palette.card },
    dayItemTitle: { flex: 1, fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18, color: palette.text },
    dayEmpty: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    dayEmptyCopy: { flex: 1, gap: 6 },
    dayEmptyMessage: { gap: 1 },
    dayEmptyTitle: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 20, color: palette.text },
    dayEmptySubtitle: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18, color: palette.faint },
  }) as const satisfies Named;
