import { StyleSheet } from 'react-native';
import { type ColorPalette, fonts, radius } from '@/ui/theme';

export const createGateStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    backdrop: { flex: 1, justifyContent: 'center', paddingHorizontal: 20, backgroundColor: colors.backdrop },
    card: {
      flexGrow: 0,
      width: '100%',
      maxWidth: 430,
      alignSelf: 'center',
      borderRadius: radius.xl,
      backgroundColor: colors.surface,
    },
    content: { padding: 22 },
    circle: {
      width: 54,
      height: 54,
      alignSelf: 'center',
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 27,
      backgroundColor: colors.surfaceSoft,
    },
    title: {
      marginTop: 14,
      fontFamily: fonts.bold,
      fontSize: 20,
      lineHeight: 26,
      textAlign: 'center',
      color: colors.text,
    },
    text: {
      marginTop: 6,
      fontFamily: fonts.regular,
      fontSize: 14,
      lineHeight: 21,
      textAlign: 'center',
      color: colors.muted,
    },
    boxes: { marginTop: 20 },
    error: {
      marginBottom: 14,
      fontFamily: fonts.medium,
      fontSize: 13,
      lineHeight: 19,
      color: colors.danger,
    },
    button: {
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 14,
      borderRadius: 14,
    },
    main: { backgroundColor: colors.primary },
    dimmed: { opacity: 0.5 },
    buttonText: { fontFamily: fonts.semibold, fontSize: 15, textAlign: 'center', color: colors.muted },
    mainText: { fontFamily: fonts.bold, color: colors.bg },
  });
