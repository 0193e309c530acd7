/*
 * Draws one of the due card's buttons in three looks: filled, soft or text only. The look is
 * settled once as a background and an ink, and the icon, spinner and label share that ink. Being
 * busy or dimmed changes only how it looks, so the caller has to pass `disabled` to stop presses.
 */
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';

type Props = {
  label: string;
  icon?: IconName;
  /** `isMain` fills the button with the main colour, `isPlain` shows only its text. */
  isMain?: boolean;
  isPlain?: boolean;
  isBusy?: boolean;
  /**
   * Fades the button as `isBusy` does, but shows no spinner and doesn't report it as busy to
   * screen readers.
   */
  isDimmed?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export function DueButton(props: Props) {
  const { label, icon, isMain, isPlain, isBusy = false, isDimmed, disabled, onPress } = props;
  const { colors } = useAppTheme();
  // `isMain` wins if both flags are set. With neither, the button also gets `flex: 1`, so two in a
  // row share the width equally.
  const background = isMain ? colors.primary : isPlain ? 'transparent' : colors.surfaceSoft;
  const ink = isMain ? onPrimary(colors) : isPlain ? colors.muted : colors.text;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        !isPlain && !isMain && styles.half,
        { backgroundColor: background },
        (isBusy || isDimmed) && styles.dimmed,
        pressed && styles.pressed,
      ]}
    >
      {isBusy && <ActivityIndicator size="small" color={ink} />}
      {!isBusy && icon && <Ionicons name={icon} size={18} color={ink} />}
      {/* Several words take two lines; a single long one shrinks. */}
      <FittedText numberOfLines={label.includes(' ') ? 2 : 1} style={[styles.label, { color: ink }]}>
        {label}
      </FittedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.lg,
  },
  half: { flex: 1 },
  dimmed: { opacity: 0.6 },
  pressed: { opacity: 0.75 },
  label: { flexShrink: 1, textAlign: 'center', fontFamily: fonts.bold, fontSize: 14 },
});
