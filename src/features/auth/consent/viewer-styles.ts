import { StyleSheet } from 'react-native';
import { type ColorPalette, fonts, radius } from '@/ui/theme';

const card = { overflow: 'hidden', borderRadius: radius.xl } as const;

export const createViewerStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    backdrop: { flex: 1, justifyContent: 'center', paddingHorizontal: 16, backgroundColor: colors.backdrop },
    page: { flex: 1, backgroundColor: colors.surface },
    card: { ...card, maxHeight: '88%', backgroundColor: colors.surface },
    fullCard: { flex: 1 },
    header: {
      flexDirection: 'row',
      alignItems: 'flex-start',
      gap: 12,
      padding: 18,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
    },
    headerTexts: { flex: 1, gap: 3 },
    title: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 24, color: colors.text },
    subtitle: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17, color: colors.muted },
    close: {
      width: 34,
      height: 34,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 17,
      backgroundColor: colors.surfaceSoft,
    },
    body: { flexShrink: 1 },
    bodyContent: { padding: 18 },
    section: { marginTop: 18, gap: 8 },
    heading: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 21, color: colors.text },
    paragraph: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21, color: colors.text },
    link: { fontFamily: fonts.semibold, color: colors.primary, textDecorationLine: 'underline' },
    bulletRow: { flexDirection: 'row', gap: 8 },
    bulletText: { flex: 1 },
    footer: {
      gap: 10,
      padding: 16,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
    },
    hint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 7 },
    hintText: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 12, color: colors.muted },
    button: {
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 14,
      borderRadius: 14,
      backgroundColor: colors.primary,
    },
    dimmed: { opacity: 0.5 },
    buttonText: { fontFamily: fonts.bold, fontSize: 15, color: colors.bg, textAlign: 'center' },
    wait: { minHeight: 220, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
    waitText: {
      fontFamily: fonts.medium,
      fontSize: 14,
      lineHeight: 20,
      textAlign: 'center',
      color: colors.text,
    },
  });
