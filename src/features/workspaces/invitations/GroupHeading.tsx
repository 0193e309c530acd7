import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { Group } from './rules/tabs';

type Props = { group: Pick<Group, 'icon' | 'title' | 'subtitle'>; onOpen?: () => void };

/** The heading of a group of invitations. With `onOpen` it is a button. */
export function GroupHeading({ group, onOpen }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole={onOpen ? 'button' : 'header'}
      disabled={!onOpen}
      onPress={onOpen}
      style={[styles.heading, { borderBottomColor: colors.border }]}
    >
      <Ionicons name={group.icon} size={21} color={colors.primary} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {group.title}
        </Text>
        <Text style={[styles.subtitle, { color: colors.muted }]}>{group.subtitle}</Text>
      </View>
      {onOpen && <Ionicons name="chevron-forward" size={18} color={colors.muted} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginTop: spacing.lg,
    paddingBottom: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 1 },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 22 },
  subtitle: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
