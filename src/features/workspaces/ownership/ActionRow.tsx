import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { icon: IconName; title: string; hint: string; isDangerous?: boolean; onPress: () => void };

export function ActionRow({ icon, title, hint, isDangerous = false, onPress }: Props) {
  const { colors } = useAppTheme();
  const color = isDangerous ? colors.danger : colors.text;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderBottomColor: colors.borderSoft },
        pressed && styles.pressed,
      ]}
    >
      <View
        style={[styles.icon, { backgroundColor: isDangerous ? `${colors.danger}22` : colors.surfaceSoft }]}
      >
        <Ionicons name={icon} size={20} color={isDangerous ? color : colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color }]}>{title}</Text>
        <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>
      </View>
      <Ionicons name="chevron-forward" size={18} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.6 },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 21 },
  hint: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
