import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  title: string;
  subtitle?: string;
  /** At the right of the heading. */
  action?: ReactNode;
  children?: ReactNode;
};

/** A part of the settings page: its heading, and the body below a thin line. */
export function Section({ title, subtitle, action, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.section}>
      <View style={[styles.heading, { borderBottomColor: colors.border }]}>
        <View style={styles.titles}>
          <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
            {title}
          </Text>
          {!!subtitle && <Text style={[styles.subtitle, { color: colors.muted }]}>{subtitle}</Text>}
        </View>
        {action}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: spacing.xl },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingBottom: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  titles: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 23 },
  subtitle: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
