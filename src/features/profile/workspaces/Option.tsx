import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { icon: IconName; title: string; hint: string; onPress: () => void };

export function Option({ icon, title, hint, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={({ pressed }) => [styles.option, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={21} color={colors.primary} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {title}
        </Text>
        <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>
      </View>
      <Ionicons name="chevron-forward" size={17} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  option: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 50 },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 1 },
  title: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});
