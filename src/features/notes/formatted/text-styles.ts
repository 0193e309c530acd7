import { StyleSheet, type TextStyle } from 'react-native';
import { type ColorPalette, fonts } from '@/ui/theme';
import { unseenTitleStyle } from '@/ui/unseen';

const heading = (fontSize: number, lineHeight: number, fontFamily: string): TextStyle => ({
  fontSize,
  lineHeight,
  fontFamily,
});

/** How a note's text looks, by its tags. */
export function textStyles(colors: ColorPalette) {
  const mono: TextStyle = { fontFamily: 'monospace', fontSize: 13, color: colors.text };
  const bold: TextStyle = { fontFamily: fonts.bold };
  const italic: TextStyle = { fontStyle: 'italic' };
  const struck: TextStyle = { textDecorationLine: 'line-through' };
  const underlined: TextStyle = { textDecorationLine: 'underline' };
  const small: TextStyle = { fontSize: 12 };
  const minor = heading(15, 21, fonts.bold);
  const inline: Record<string, TextStyle> = StyleSheet.create({
    strong: bold,
    b: bold,
    em: italic,
    i: italic,
    u: underlined,
    ins: underlined,
    s: struck,
    del: struck,
    strike: struck,
    code: { ...mono, backgroundColor: colors.surfaceSoft },
    mark: { backgroundColor: colors.primarySurface },
    sub: small,
    sup: small,
    a: { color: colors.primary, textDecorationLine: 'underline' },
  });
  const runs: Record<string, TextStyle> = StyleSheet.create({
    h1: heading(20, 26, fonts.extrabold),
    h2: heading(18, 24, fonts.extrabold),
    h3: heading(16, 22, fonts.bold),
    h4: minor,
    h5: minor,
    h6: minor,
  });
  const base: TextStyle = { fontFamily: fonts.regular, fontSize: 15, lineHeight: 21, color: colors.text };
  return { base, changed: unseenTitleStyle, code: { ...mono, lineHeight: 18 }, inline, runs };
}

export type TextStyles = ReturnType<typeof textStyles>;
