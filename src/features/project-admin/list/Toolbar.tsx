/*
 * Provides the bar above a list and the buttons placed in it. The bar's text takes up the free
 * width and so pushes the buttons to the end, while the buttons may shrink and cut their label to
 * one line.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

/** The line above a list: how much there is, and what can be done with all of it. */
export function Toolbar({ text, children }: { text: string; children: ReactNode }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.bar}>
      <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>
      {children}
    </View>
  );
}

type ButtonProps = {
  label: string;
  icon?: IconName;
  /**
   * Has to be # and six hex digits, because the background is made by appending 1F as the alpha:
   * #336699 becomes #3366991F, which is 31/255 or about 12% opaque. It also wins over `isOn`,
   * which then changes nothing.
   */
  color?: string;
  isOn?: boolean;
  /**
   * Only swaps the icon for a spinner and tells screen readers; it does not block presses, so
   * callers have to set `disabled` as well.
   */
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export function ToolbarButton({ label, icon, color, isOn, busy, disabled, onPress }: ButtonProps) {
  const { colors } = useAppTheme();
  const ink = color ?? colors.text;
  // The slop of 4 above and below extends the minimum height of 36 to a touch height of 44.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled}
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: color ? `${color}1F` : isOn ? colors.selected : colors.surfaceSoft },
        (pressed || disabled) && styles.faint,
      ]}
    >
      {busy && <ActivityIndicator size="small" color={ink} />}
      {!busy && icon && <Ionicons name={icon} size={15} color={ink} />}
      <Text numberOfLines={1} style={[styles.label, { color: ink }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  text: { flex: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  button: {
    minHeight: 36,
    flexShrink: 1,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderRadius: 18,
  },
  faint: { opacity: 0.55 },
  label: { flexShrink: 1, fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
});
