/*
 * Draws the pressable part of a team's row: icon, name, member count, and either the team's rights
 * or a note that it isn't shared. It keeps no state, since the parent passes both `isExpanded` and
 * what a press does. The row's `share` decides whether it looks and is announced as something that
 * can be expanded.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { PermissionIcons } from '../look/PermissionIcons';
import type { TeamRow } from './team-rows';

type Props = { row: TeamRow; name: string; isExpanded: boolean; onPress?: () => void };

/** A team, how many are in it, and what they may do. */
export function TeamLine({ row, name, isExpanded, onPress }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const { color, memberCount, share } = row;
  // A press on a shared team folds its members, so the label says that. Otherwise the name is
  // enough.
  const label = share ? t('teamShare.accessibility.toggleMembers', { name }) : name;
  // The icon is white on a team's own colour and in the light theme; only on the primary colour in
  // the dark theme does it take the background colour. `aria-expanded` stays undefined without a
  // share, as there is nothing to expand.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-expanded={share ? isExpanded : undefined}
      disabled={!onPress}
      onPress={onPress}
      style={styles.line}
    >
      <View style={[styles.icon, { backgroundColor: color || colors.primary }]}>
        <Ionicons name="people" size={18} color={color || !isDark ? '#FFFFFF' : colors.bg} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {name}
        </Text>
        <View style={styles.facts}>
          <Text style={[styles.meta, { color: colors.muted }]}>
            {t('teamShare.memberCount', { count: memberCount })}
            {!share && ` · ${t('teamShare.notShared')}`}
          </Text>
          {share && <PermissionIcons keys={share.actions} />}
        </View>
      </View>
      {share && <Ionicons name={isExpanded ? 'chevron-up' : 'chevron-down'} size={18} color={colors.muted} />}
    </Pressable>
  );
}

/**
 * `flex: 1` on the line leaves room for the buttons that `TeamBlock` puts beside it.
 */
const styles = StyleSheet.create({
  line: { flex: 1, minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  icon: { width: 38, height: 38, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  facts: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: spacing.sm },
  meta: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
