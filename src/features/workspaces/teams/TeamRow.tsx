import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { WorkspaceTeam } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { team: WorkspaceTeam; isOpen: boolean; onToggle: () => void; children: ReactNode };

/** One team. While it is open, `children` show below it. */
export function TeamRow({ team, isOpen, onToggle, children }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { name, color, memberCount = 0, myRole } = team;
  const count = t('workspaceTeams.memberCount', { count: memberCount });
  return (
    <View style={[styles.team, { borderBottomColor: colors.borderSoft }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('workspaceTeams.accessibility.toggleTeam', { name })}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <View style={[styles.icon, { backgroundColor: color || colors.primary }]}>
          <Ionicons name="people" size={20} color="#ffffff" />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={[styles.detail, { color: colors.muted }]}>
            {myRole ? `${count} · ${t(`workspaceTeams.roles.${myRole}`)}` : count}
          </Text>
        </View>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={colors.muted} />
      </Pressable>
      {isOpen && children}
    </View>
  );
}

const styles = StyleSheet.create({
  team: { borderBottomWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 64 },
  pressed: { opacity: 0.6 },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  detail: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
