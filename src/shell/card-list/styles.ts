/*
 * Builds the style sheet of the list screens from a palette. `createStyles` spreads the groups
 * below into one flat object, so a name that occurs in two groups would take its value from the
 * later one. The groups are constants declared after the function that reads them, which works
 * because it is called only once the module has loaded.
 */
import { StyleSheet } from 'react-native';
import { type ColorPalette, fonts, radius, spacing } from '@/ui/theme';

/** The common look of the list screens with a grid of cards. Only `colors` depends on the theme. */
export const createStyles = (colors: ColorPalette, _isDark = false) =>
  StyleSheet.create({
    background: { flex: 1, backgroundColor: colors.bg },
    overlay: { flex: 1, backgroundColor: colors.bg },
    container: { flex: 1, backgroundColor: colors.bg },
    ...headerStyles(colors),
    ...gridStyles,
    ...noticeStyles(colors),
    ...createMenuStyles(colors),
  });

/**
 * `as const` keeps values such as 'row' as literal types. Widened to `string`, they would not fit
 * the style types of `StyleSheet.create`.
 */
const headerStyles = (colors: ColorPalette) =>
  ({
    pageHeaderShell: { width: '100%', backgroundColor: colors.bg },
    pageHeader: {
      zIndex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 46,
      marginHorizontal: 14,
      marginBottom: spacing.sm,
      backgroundColor: 'transparent',
      overflow: 'visible',
    },
    pageTitle: {
      flex: 1,
      marginLeft: spacing.xs,
      fontFamily: fonts.bold,
      fontSize: 21,
      lineHeight: 26,
      color: colors.text,
    },
    menuButton: { ...centred, width: 38, height: 36, borderRadius: radius.md },
    bulkActions: { flexDirection: 'row', alignItems: 'center' },
    bulkActionButton: { ...centred, width: 34, height: 34, borderRadius: radius.md },
  }) as const;

/**
 * Spread first wherever it is used, so a style can still override either alignment after it.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * Needs no palette, hence an object and not a function. In a row, `gap` is the least distance
 * between cards, and `space-between` shares out what is left over.
 */
const gridStyles = {
  list: { flex: 1 },
  // The room below the last row belongs to the bottom bar.
  listContent: { paddingHorizontal: spacing.md, paddingTop: spacing.md, paddingBottom: 120 },
  columnWrapper: { justifyContent: 'space-between', gap: spacing.md },
} as const;

/**
 * Sets no `top` or `bottom`, so the vertical place has to come from where the notice is used.
 * Android draws its shadow from `elevation`, iOS from the `shadow…` values.
 */
const noticeStyles = (colors: ColorPalette) =>
  ({
    ownershipNotice: {
      position: 'absolute',
      left: 18,
      right: 18,
      zIndex: 40,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.sm,
      paddingHorizontal: 14,
      paddingVertical: 11,
      borderRadius: radius.md,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      shadowColor: '#000',
      shadowOffset: { width: 0, height: 3 },
      shadowOpacity: 0.12,
      shadowRadius: 7,
      elevation: 7,
    },
    ownershipNoticeText: {
      flex: 1,
      fontFamily: fonts.semibold,
      fontSize: 12,
      lineHeight: 17,
      color: colors.text,
    },
  }) as const;

/**
 * The item and icon box styles come in pairs: the common one has the size, the one named after a
 * record type the colours. `createMenuItem` sets a border width but no border colour, so it needs
 * its partner. The suffix `1F` is an alpha of 31/255, about 12 %, and requires `colors.danger` to
 * be a six-digit hex colour.
 */
const createMenuStyles = (colors: ColorPalette) =>
  ({
    createMenuModal: { flex: 1 },
    createMenu: {
      position: 'absolute',
      zIndex: 1,
      alignItems: 'flex-end',
      gap: 9,
      transformOrigin: 'bottom right',
    },
    createMenuItem: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 9,
      width: 178,
      height: 52,
      paddingHorizontal: 10,
      borderRadius: 18,
      borderWidth: 1,
      shadowColor: '#000',
      shadowOffset: { width: 0, height: 4 },
      shadowOpacity: 0.1,
      shadowRadius: 8,
      elevation: 4,
    },
    createMenuIconBox: { ...centred, width: 36, height: 36, borderRadius: radius.md },
    createMenuText: { flex: 1, fontFamily: fonts.bold, fontSize: 14, color: colors.text },
    projectMenuItem: { backgroundColor: colors.surface, borderColor: colors.border },
    checklistMenuItem: { backgroundColor: colors.surfaceSoft, borderColor: colors.border },
    noteMenuItem: { backgroundColor: colors.selectedSoft, borderColor: colors.borderSoft },
    reminderMenuItem: { backgroundColor: colors.surface, borderColor: colors.border },
    projectMenuIconBox: { backgroundColor: colors.primarySurface },
    checklistMenuIconBox: { backgroundColor: colors.selected },
    noteMenuIconBox: { backgroundColor: colors.complementaryPastel },
    reminderMenuIconBox: { backgroundColor: `${colors.danger}1F` },
  }) as const;
