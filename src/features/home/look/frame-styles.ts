import { StyleSheet } from 'react-native';
import { componentTokens, fonts } from '@/ui/theme';
import type { HomePalette } from './palette';
import type { Named, Surface } from './surface';

/** The page itself, the headings of its sections, the cards that need attention, buttons and the toast. */
export const frameStyles = (palette: HomePalette, surface: Surface) =>
  ({
    // The mascot's bell sticks out a little: a browser would otherwise let the page scroll sideways.
    screen: { flex: 1, overflow: 'hidden', backgroundColor: palette.bg },
    headerBar: {
      paddingHorizontal: 16,
      paddingBottom: 12,
      backgroundColor: palette.bg,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: 'transparent',
    },
    headerBarScrolled: { borderBottomColor: palette.line },
    mood: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
    header: { minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: 12 },
    headerTitles: { flex: 1, gap: 1 },
    greeting: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 22, color: palette.text },
    date: { fontFamily: fonts.medium, fontSize: 12, lineHeight: 17, color: palette.muted },
    scroll: { flex: 1 },
    content: { paddingTop: 12, paddingHorizontal: 16, gap: 22 },

    section: { gap: 10 },
    sectionHeader: { minHeight: 32, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
    sectionTitleRow: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
    sectionIcon: { width: 22, height: 22, borderRadius: 7, alignItems: 'center', justifyContent: 'center' },
    sectionTitle: {
      flexShrink: 1,
      fontFamily: fonts.bold,
      fontSize: 14,
      lineHeight: 20,
      color: palette.text,
    },
    sectionMeta: { marginLeft: 'auto', fontFamily: fonts.medium, fontSize: 12, color: palette.muted },
    count: {
      minWidth: 16,
      height: 16,
      paddingHorizontal: 5,
      borderRadius: 8,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: palette.dangerSoft,
    },
    countText: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 13, color: palette.danger },
    linkButton: { minHeight: 32, marginLeft: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4 },
    linkText: { fontFamily: fonts.semibold, fontSize: 12, color: palette.accent },

    card: { ...surface, padding: 12, flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
    cardBody: { flex: 1, gap: 4 },
    accentBar: { width: 3, alignSelf: 'stretch', borderRadius: 2 },
    lateMeta: { fontFamily: fonts.medium, fontSize: 11, lineHeight: 16, color: palette.danger },
    taskSide: { alignItems: 'flex-end', gap: 6 },
    taskCompletePressed: { opacity: 0.55 },
    latePill: {
      paddingHorizontal: 7,
      paddingVertical: 2,
      borderRadius: 8,
      backgroundColor: palette.dangerSoft,
    },
    latePillText: { fontFamily: fonts.semibold, fontSize: 10, lineHeight: 14, color: palette.danger },
    avatar: {
      width: 32,
      height: 32,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: palette.ghost,
    },
    avatarText: { fontFamily: fonts.bold, fontSize: 13, color: palette.text },
    inviteText: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 19, color: palette.text },
    inviteActions: { marginTop: 6, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },

    button: {
      minHeight: 44,
      paddingHorizontal: 18,
      borderRadius: componentTokens.actionRadius,
      alignItems: 'center',
      justifyContent: 'center',
    },
    buttonSmall: { minHeight: 32, paddingHorizontal: 12 },
    buttonPrimary: { backgroundColor: palette.accent },
    buttonGhost: { backgroundColor: palette.ghost },
    buttonDisabled: { opacity: 0.4 },
    buttonPrimaryText: { fontFamily: fonts.semibold, fontSize: 13, color: palette.onAccent },
    buttonGhostText: { fontFamily: fonts.semibold, fontSize: 13, color: palette.text },

    error: { paddingVertical: 48, alignItems: 'center', gap: 16 },
    errorText: { fontFamily: fonts.regular, fontSize: 14, color: palette.muted, textAlign: 'center' },

    toast: {
      position: 'absolute',
      left: 16,
      right: 16,
      minHeight: 44,
      paddingLeft: 16,
      paddingRight: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderRadius: componentTokens.surfaceRadius,
      overflow: 'hidden',
      backgroundColor: palette.toast,
    },
    toastText: {
      flex: 1,
      paddingVertical: 10,
      fontFamily: fonts.medium,
      fontSize: 13,
      lineHeight: 18,
      color: palette.onToast,
    },
    toastUndo: { height: 36, paddingHorizontal: 10, justifyContent: 'center' },
    toastUndoText: { fontFamily: fonts.bold, fontSize: 13, color: palette.undo },
    toastBar: { position: 'absolute', left: 0, bottom: 0, height: 2, backgroundColor: palette.undo },
  }) as const satisfies Named;
