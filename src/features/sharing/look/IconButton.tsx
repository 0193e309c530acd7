/*
 * Draws an icon in a square that can be pressed, with states for busy, disabled and open. All of
 * them come from the caller.
 */
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { radius, useAppTheme } from '@/ui/theme';

type Props = {
  icon: IconName;
  /**
   * Not drawn; screen readers announce it, as the icon alone says nothing.
   */
  label: string;
  tone?: 'plain' | 'danger';
  /**
   * Replaces the icon with a spinner but doesn't block presses. A caller that wants that must set
   * `disabled` too.
   */
  busy?: boolean;
  disabled?: boolean;
  /** Whether the thing that the button opens is open. */
  isOn?: boolean;
  onPress: () => void;
};

/** A small square button at the end of a row. */
export function IconButton({ icon, label, tone = 'plain', busy, disabled, isOn, onPress }: Props) {
  const { colors } = useAppTheme();
  const color = tone === 'danger' ? colors.danger : colors.primary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      aria-expanded={isOn}
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      style={[
        styles.button,
        { backgroundColor: isOn ? colors.selected : colors.surfaceSoft },
        disabled && styles.disabled,
      ]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <Ionicons name={icon} size={18} color={color} />
      )}
    </Pressable>
  );
}

/**
 * The square is 36 wide, and the `hitSlop` of 4 on each side brings the touch area to 44.
 */
const styles = StyleSheet.create({
  button: { width: 36, height: 36, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.45 },
});
