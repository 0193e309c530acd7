import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { type IconName, Ionicons } from '../icons';
import { fonts, radius, spacing, useAppTheme } from '../theme';

type Props = {
  label: string;
  icon?: IconName;
  /** As # and six hex digits. Without one the button has a neutral colour. */
  color?: string;
  /** Drawn as an outline in its colour. */
  outlined?: boolean;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/** A button as wide as the place that it is given. */
export function Button(props: Props) {
  const { label, icon, color, outlined = false, busy = false, disabled = false, onPress } = props;
  const { colors, isDark } = useAppTheme();
  // Colours are light in the dark theme, so what is drawn on them must be dark.
  const [light, dark] =
    color === colors.primary ? [colors.fabIcon, colors.primarySurface] : [colors.surface, colors.bg];
  const onColor = isDark ? dark : light;
  const inkColor = color && !outlined ? onColor : (color ?? colors.text);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        outlined
          ? { borderWidth: 1, borderColor: color ?? colors.border }
          : { backgroundColor: color ?? colors.surfaceSoft },
        pressed && styles.pressed,
        (disabled || busy) && styles.disabled,
      ]}
    >
      {busy && <ActivityIndicator size="small" color={inkColor} style={!icon && styles.overLabel} />}
      {!busy && icon && <Ionicons name={icon} size={18} color={inkColor} />}
      <Text style={[styles.label, { color: inkColor }, busy && !icon && styles.hidden]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 48,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.lg,
  },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
  // The spinner takes the icon's place. In a button without an icon it covers the label, which is hidden but
  // keeps the button's width.
  overLabel: { position: 'absolute' },
  hidden: { opacity: 0 },
  label: { flexShrink: 1, textAlign: 'center', fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
});
