import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '../icons';
import { fonts, radius, spacing, useAppTheme } from '../theme';
import { sheetLook } from './look';

export type OptionSheetOption<T = string> = {
  /** Unique within one sheet. */
  value: T;
  label: string;
  icon?: IconName;
  iconColor?: string;
  /** A dot of this colour stands where there is no icon. */
  color?: string;
};

type Props<T> = { option: OptionSheetOption<T>; isSelected: boolean; onPress: () => void };

export function OptionRow<T>({ option, isSelected, onPress }: Props<T>) {
  const { colors, isDark } = useAppTheme();
  const look = sheetLook(isDark);
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={isSelected}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: isSelected ? look.selectedRow : look.row },
        pressed && styles.pressed,
      ]}
    >
      <Mark {...option} />
      <Text style={[styles.label, isSelected && styles.selectedLabel, { color: colors.text }]}>
        {option.label}
      </Text>
      {isSelected && (
        <View style={[styles.checkBox, { backgroundColor: look.checkBox }]}>
          <Ionicons name="checkmark" size={16} color={look.check} />
        </View>
      )}
    </Pressable>
  );
}

function Mark({ icon, iconColor, color }: Pick<OptionSheetOption, 'icon' | 'iconColor' | 'color'>) {
  const { colors, isDark } = useAppTheme();
  if (icon) return <Ionicons name={icon} size={19} color={iconColor ?? colors.text} />;
  if (!color) return <Ionicons name="ellipse-outline" size={16} color={colors.muted} />;
  return <View style={[styles.dot, { backgroundColor: color, borderColor: sheetLook(isDark).dotRing }]} />;
}

const styles = StyleSheet.create({
  row: {
    minHeight: 58,
    marginBottom: 6,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderRadius: radius.lg,
  },
  pressed: { opacity: 0.75 },
  label: { flex: 1, minWidth: 0, fontFamily: fonts.semibold, fontSize: 14.5 },
  selectedLabel: { fontFamily: fonts.bold },
  checkBox: { width: 26, height: 26, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5, borderWidth: 1 },
});
