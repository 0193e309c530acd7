import { Pressable, StyleSheet, Text } from 'react-native';
import { type IconName, Ionicons } from '../icons';
import { fonts, spacing } from '../theme';

type Props = {
  icon: IconName;
  label: string;
  /** As # and six hex digits. */
  color: string;
  onPress: () => void;
};

/** What can be done with a record as a whole: one of a few buttons side by side, each in its own colour. */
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
      <Text numberOfLines={1} style={[styles.label, { color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    minHeight: 46,
    paddingHorizontal: spacing.sm,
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
