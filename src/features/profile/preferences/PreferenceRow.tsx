import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  icon: IconName;
  title: string;
  hint?: string;
  /** Given, the whole row is a button. */
  onPress?: () => void;
  disabled?: boolean;
  leadsOn?: boolean;
  isDangerous?: boolean;
  /** The last one has no line below it. */
  isLast?: boolean;
  /** The control on the right. */
  children?: ReactNode;
};

export function PreferenceRow(props: Props) {
  const { icon, title, hint, onPress, disabled, leadsOn, isDangerous, isLast, children } = props;
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessible={!!onPress}
      accessibilityRole={onPress ? 'button' : undefined}
      accessibilityLabel={onPress ? title : undefined}
      focusable={!!onPress}
      disabled={disabled || !onPress}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        !isLast && { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.border },
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.badge, { backgroundColor: colors.selected }]}>
        <Ionicons name={icon} size={19} color={isDangerous ? colors.danger : colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: isDangerous ? colors.danger : colors.text }]}>{title}</Text>
        {hint !== undefined && <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>}
      </View>
      {children}
      {leadsOn && <Ionicons name="chevron-forward" size={18} color={colors.muted} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 62,
    paddingVertical: spacing.sm,
  },
  pressed: { opacity: 0.6 },
  badge: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 20 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});
