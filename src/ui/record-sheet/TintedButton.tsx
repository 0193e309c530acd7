import { Pressable, StyleSheet } from 'react-native';
import { type IconName, Ionicons } from '../icons';
import { fonts, spacing } from '../theme';
import { FittedText } from '../widgets';

type Props = {
  icon: IconName;
  label: string;
  /** As # and six hex digits. */
  color: string;
  onPress: () => void;
};

/** A button for an action on a whole record. Several stand side by side, each in its own colour. */
export function TintedButton({ icon, label, color, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { borderColor: `${color}55`, backgroundColor: `${color}14` },
        pressed && styles.pressed,
      ]}
    >
      <Ionicons name={icon} size={18} color={color} />
      <FittedText style={[styles.label, { color }]}>{label}</FittedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    minHeight: 46,
    paddingHorizontal: spacing.xs,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 14,
  },
  pressed: { opacity: 0.7 },
  label: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
});
