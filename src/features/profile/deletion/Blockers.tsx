/*
 * Draws a warning box with one row for each workspace that stands in the way of deleting the
 * account. It changes nothing itself: each row's button opens that workspace's settings, where the
 * user can deal with it. The list comes entirely from the caller, and the box with its title and
 * hint is drawn even if the list is empty.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { AccountDeletionStatus } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

/** Workspaces that need another owner, or have to be deleted, before the account can go. */
export function Blockers({ blockers }: Pick<AccountDeletionStatus, 'blockers'>) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  // The settings are pushed on top of the current screen, so "back" returns to it. The id is
  // passed as a parameter for the `[id]` part of the path, not joined into the text.
  const router = useRouter();
  // Nearly transparent, so the page's own background shows through; the dark theme gets slightly
  // more colour, 0.10 against 0.08.
  const tint = isDark ? 'rgba(208,164,110,0.10)' : 'rgba(183,138,85,0.08)';
  return (
    <View style={[styles.box, { borderColor: colors.warning, backgroundColor: tint }]}>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        {t('accountDeletion.blockersTitle')}
      </Text>
      <Text style={[styles.hint, { color: colors.muted }]}>{t('accountDeletion.blockersHint')}</Text>
      {blockers.map(({ workspaceId, name, otherMemberCount }) => (
        <View key={workspaceId} style={styles.row}>
          <Ionicons name="business-outline" size={20} color={colors.primary} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
              {name}
            </Text>
            <Text style={[styles.hint, { color: colors.muted }]}>
              {t('accountDeletion.members', { count: otherMemberCount })}
            </Text>
          </View>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${t('accountDeletion.manage')}, ${name}`}
            hitSlop={8}
            onPress={() =>
              router.push({ pathname: '/workspaces/[id]/settings', params: { id: workspaceId } })
            }
            style={({ pressed }) => [
              styles.manage,
              { borderColor: colors.border },
              pressed && styles.pressed,
            ]}
          >
            <Text style={[styles.manageText, { color: colors.primary }]}>{t('accountDeletion.manage')}</Text>
          </Pressable>
        </View>
      ))}
    </View>
  );
}

/**
 * `texts` takes the width that the icon and the button leave, so a long name is cut to one line
 * and doesn't push the button out. The button is at least 34 high in a row of at least 48, and its
 * `hitSlop` lets it react to touches just outside its border.
 */
const styles = StyleSheet.create({
  box: {
    marginTop: spacing.md,
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.lg,
    borderWidth: 1,
  },
  title: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 21 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 48 },
  texts: { flex: 1 },
  name: { fontFamily: fonts.medium, fontSize: 14, lineHeight: 20 },
  manage: {
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  pressed: { opacity: 0.6 },
  manageText: { fontFamily: fonts.semibold, fontSize: 13 },
});
