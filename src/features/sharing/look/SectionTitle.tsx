import { StyleSheet, Text } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

export function SectionTitle({ text }: { text: string }) {
  const { colors } = useAppTheme();
  return (
    <Text accessibilityRole="header" style={[styles.title, { color: colors.muted }]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: spacing.md, fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
});
