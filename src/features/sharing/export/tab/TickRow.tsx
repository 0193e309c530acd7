/*
 * Draws a row with a tick box and a label. The row keeps no state of its own: a tap only calls
 * `onPress`, and the box changes when the parent passes a new `isTicked`.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { label: string; isTicked: boolean; onPress: () => void };

export function TickRow({ label, isTicked, onPress }: Props) {
  const { colors } = useAppTheme();
  // The whole row is the checkbox. Its accessibility label carries the full text, even where the
  // visible one is cut to one line.
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={isTicked}
      onPress={onPress}
      style={styles.row}
    >
      <Ionicons
        name={isTicked ? 'checkbox' : 'square-outline'}
        size={22}
        color={isTicked ? colors.primary : colors.muted}
      />
      <Text numberOfLines={1} style={[styles.label, { color: colors.text }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  label: { flex: 1, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});
