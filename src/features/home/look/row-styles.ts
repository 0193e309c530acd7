import { StyleSheet } from 'react-native';
import { fonts } from '@/ui/theme';
import type { HomePalette } from './palette';
import type { Named, Surface } from './surface';

/** The rows of home: tasks, reminders, what is linked to them, and what is shown while there are none. */
export const rowStyles = (palette: HomePalette, surface: Surface) =>
  ({
    list: { ...surface, padding: 4 },
    swipeRow: { borderRadius: 12, overflow: 'hidden' },
    swipeAction: { ...StyleSheet.absoluteFill, paddingHorizontal: 16, justifyContent: 'center' },
    swipeDone: { alignItems: 'flex-start', backgroundColor: palette.accent },
    swipeSnooze: { alignItems: 'flex-end', backgroundColor: palette.warn },
    swipeLabel: { fontFamily: fonts.semibold, fontSize: 12, color: palette.onAccent },

    row: {
      minHeight: 52,
      paddingHorizontal: 10,
      paddingVertical: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      backgroundColor: palette.card,
    },
    rowDivider: { height: StyleSheet.hairlineWidth, marginLeft: 42, backgroundColor: palette.line },
    rowBody: { flex: 1, gap: 3 },
    rowTitle: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18, color: palette.text },
    rowDone: { textDecorationLine: 'line-through', color: palette.faint },
    rowMetaLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    rowMeta: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 11, lineHeight: 15, color: palette.muted },
    rowTime: { fontFamily: fonts.medium, fontSize: 11, lineHeight: 15, color: palette.muted },
    rowSide: { alignSelf: 'flex-start', alignItems: 'flex-end', gap: 4 },
    workDot: { width: 6, height: 6, borderRadius: 3, backgroundColor: palette.workDot },
    personalDot: { width: 6, height: 6, borderRadius: 3, backgroundColor: palette.warn },

    linkList: { marginTop: 4, gap: 2 },
    linkSummary: { minHeight: 26, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 5 },
    linkSummaryText: { fontFamily: fonts.medium, fontSize: 11, lineHeight: 15, color: palette.muted },
    linkRow: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 6 },
    linkLabel: { flex: 1, fontFamily: fonts.medium, fontSize: 12, lineHeight: 16, color: palette.text },
    linkCount: { fontFamily: fonts.semibold, fontSize: 11, lineHeight: 15 },

    skeletonRow: { minHeight: 52, padding: 10, flexDirection: 'row', alignItems: 'center', gap: 10 },
    skeletonLine: { width: '78%', height: 11, borderRadius: 6, backgroundColor: palette.line },
    skeletonLineShort: { width: '56%' },
    skeletonLineMeta: { width: '38%', height: 8, marginTop: 8 },
    skeletonIcon: { width: 24, height: 24, borderRadius: 12, backgroundColor: palette.line },

    nowLine: {
      paddingHorizontal: 10,
      paddingVertical: 4,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
    },
    nowDot: { width: 5, height: 5, borderRadius: 2.5, backgroundColor: palette.danger },
    nowText: { fontFamily: fonts.semibold, fontSize: 10, lineHeight: 14, color: palette.danger },
    nowRule: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: palette.danger },

    allClear: { minHeight: 52, padding: 10, flexDirection: 'row', alignItems: 'center', gap: 10 },
    allClearIcon: {
      width: 28,
      height: 28,
      borderRadius: 10,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: palette.ghost,
    },
    allClearText: { flex: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 18, color: palette.muted },
    more: { minHeight: 36, paddingHorizontal: 10, flexDirection: 'row', alignItems: 'center', gap: 6 },
    moreText: { fontFamily: fonts.semibold, fontSize: 12, color: palette.muted },
  }) as const satisfies Named;
