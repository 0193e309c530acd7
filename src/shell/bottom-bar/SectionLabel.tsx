import { StyleSheet, Text } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

export function SectionLabel({ text }: { text: string }) {
  const { colors } = useAppTheme();
  return (
    <Text accessibilityRole="header" style={[styles.label, { color: colors.muted }]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  label: { fontFamily: fonts.semibold, fontSize: 13, marginTop: spacing.md },
});
