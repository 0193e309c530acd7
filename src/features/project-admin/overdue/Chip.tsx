import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';

type Props = {
  label: string;
  /** Undefined for a chip that is only a button. */
  isChosen?: boolean;
  /** The colour of the chosen chip's border and tint, as # and six hex digits. */
  color?: string;
  disabled: boolean;
  onPress: () => void;
  children?: ReactNode;
};

/** One of several values to choose from. */
export function Chip({ label, isChosen, color, disabled, onPress, children }: Props) {
  const { colors } = useAppTheme();
  const chosenLook = {
    borderColor: color ?? colors.primaryMedium,
    backgroundColor: color ? `${color}1F` : colors.selectedSoft,
  };
  return (
    <Pressable
      accessibilityRole={isChosen === undefined ? 'button' : 'radio'}
      accessibilityLabel={label}
      aria-checked={isChosen}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        isChosen ? chosenLook : { borderColor: colors.border },
        (pressed || disabled) && styles.faint,
      ]}
    >
      {children}
      <Text style={[isChosen ? styles.strong : styles.label, { color: colors.text }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    borderWidth: 1,
    borderRadius: 20,
  },
  faint: { opacity: 0.55 },
  label: { fontFamily: fonts.medium, fontSize: 13 },
  strong: { fontFamily: fonts.bold, fontSize: 13 },
});
