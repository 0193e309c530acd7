import { StyleSheet, Text } from 'react-native';
import { fonts, spacing, useAppTheme } from '../theme';
import { LockBadge } from './LockBadge';

export function PinSheetHeading({ title, subtitle }: { title: string; subtitle?: string }) {
  const { colors } = useAppTheme();
  return (
    <>
      <LockBadge />
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        {title}
      </Text>
      {subtitle ? <Text style={[styles.subtitle, { color: colors.muted }]}>{subtitle}</Text> : null}
    </>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: spacing.md, fontFamily: fonts.bold, fontSize: 18, textAlign: 'center' },
  subtitle: { marginTop: 6, fontFamily: fonts.regular, fontSize: 13, lineHeight: 19, textAlign: 'center' },
});
