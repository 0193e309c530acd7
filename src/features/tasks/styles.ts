import { StyleSheet } from 'react-native';
import { type ColorPalette, fonts, spacing } from '@/ui/theme';
import { TASK_MARKER_WIDTH, TASK_ROW_INSET } from './task-card/look';

/** The space below the last row, so that it clears the floating buttons. */
export const LIST_END = 104;

const FAB = { position: 'absolute', width: 34, height: 34, borderRadius: 17 } as const;
const center = { alignItems: 'center', justifyContent: 'center' } as const;

/** The task screen's own styles. Its rows and sheets have theirs beside them. */
export const createStyles = (colors: ColorPalette, isDark = false) =>
  StyleSheet.create({
    container: { flex: 1, backgroundColor: colors.bg },

    pageHeader: {
      minHeight: 58,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.sm,
      paddingHorizontal: 14,
      backgroundColor: colors.bg,
    },
    pageTitle: { fontFamily: fonts.bold, fontSize: 23, lineHeight: 29, color: colors.text },
    headerActions: { flexDirection: 'row', alignItems: 'center', gap: 6 },

    headerTitleButton: { flex: 1, minHeight: 44, justifyContent: 'center' },
    headerTitleEditor: {
      flex: 1,
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.sm,
    },
    headerTitleInput: {
      flex: 1,
      minWidth: 0,
      minHeight: 40,
      paddingVertical: 0,
      paddingHorizontal: spacing.md,
      borderRadius: 12,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      fontFamily: fonts.bold,
      fontSize: 18,
      color: colors.text,
    },
    headerTitleConfirm: {
      ...center,
      width: 36,
      height: 36,
      borderRadius: 18,
      backgroundColor: colors.primary,
    },
    headerTitleConfirmDisabled: { opacity: 0.55 },

    headerButton: { ...center, width: 34, height: 34 },
    plainSidebarButton: { borderWidth: 0, backgroundColor: 'transparent', boxShadow: 'none', elevation: 0 },

    bulkActions: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },

    list: { flex: 1 },
    listContent: { flexGrow: 1, paddingBottom: LIST_END },

    skeletonList: { paddingHorizontal: TASK_ROW_INSET },
    skeletonTaskRow: {
      minHeight: 66,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.md,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderSoft || colors.border,
    },
    skeletonMarker: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.border },
    skeletonTaskCopy: { flex: 1, gap: spacing.sm },
    skeletonTaskTitle: { height: 13, borderRadius: 7, backgroundColor: colors.border },
    skeletonTaskMeta: { height: 8, borderRadius: 4, backgroundColor: colors.borderSoft || colors.border },
    skeletonTaskMenu: { width: 24, height: 24, borderRadius: 12, backgroundColor: colors.borderSoft },

    branch: { marginLeft: TASK_ROW_INSET + TASK_MARKER_WIDTH / 2 - 1, paddingLeft: 2 },
    branchLast: { paddingBottom: 4 },
    branchLine: { position: 'absolute', left: 0.25, top: 0, bottom: 0, width: 1.5, pointerEvents: 'none' },
    branchLineFirst: { top: 2, borderTopLeftRadius: 1, borderTopRightRadius: 1 },
    branchLineLast: { bottom: 6, borderBottomLeftRadius: 1, borderBottomRightRadius: 1 },

    projectLinkedDetail: {
      marginHorizontal: 16,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderSoft,
    },

    draggingTask: { opacity: 0.95, transform: [{ scale: 1.015 }] },
    draggingTaskNested: {
      opacity: 0.95,
      transform: [{ translateX: TASK_MARKER_WIDTH }, { scale: 1.015 }],
    },

    searchFab: {
      ...FAB,
      ...center,
      right: 66,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.searchFab,
      boxShadow: `0px 3px 8px rgba(0, 0, 0, ${isDark ? 0.28 : 0.09})`,
    },
    searchFabSolo: { right: 18 },
    addFab: {
      ...FAB,
      right: 18,
      backgroundColor: colors.primary,
      boxShadow: `0px 3px 8px rgba(0, 0, 0, ${isDark ? 0.32 : 0.12})`,
    },
  });

export type TaskScreenStyles = ReturnType<typeof createStyles>;
