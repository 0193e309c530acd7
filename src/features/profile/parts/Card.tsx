import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  title?: string;
  /** On the right of the title. */
  action?: ReactNode;
  children: ReactNode;
};

export function Card({ title, action, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      {title !== undefined && (
        <View style={styles.heading}>
          <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
            {title}
          </Text>
          {action}
        </View>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md, padding: spacing.lg, borderRadius: radius.lg, borderWidth: 1 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 16, lineHeight: 22 },
});
