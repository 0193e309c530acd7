/*
 * Draws a section's heading in capitals, with more space and the danger colour above risky
 * actions.
 */
import { StyleSheet, Text } from 'react-native';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';

/**
 * Capitals depend on the language, so the text is converted with the app's own: in Turkish "i"
 * becomes "İ", not "I".
 */
export function SectionTitle({ text, isDangerous = false }: { text: string; isDangerous?: boolean }) {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Text
      accessibilityRole="header"
      style={[
        styles.title,
        { color: isDangerous ? colors.danger : colors.muted, marginTop: isDangerous ? 40 : 22 },
      ]}
    >
      {upperIn(normalizeLanguage(i18n.language), text)}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: 4, fontFamily: fonts.bold, fontSize: 12, lineHeight: 17, letterSpacing: 0.5 },
});
