/*
 * Fills the shared card footer for a project: a lock before the label if the project is locked,
 * and a count of waiting reviews after it if there are some. The label, the people and the users
 * are passed through unchanged, and both badges take their colours from the theme.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, useAppTheme } from '@/ui/theme';
import { BadgeCount } from '@/ui/widgets';
import type { AssigneeEntry } from '../assignees/people';
import { CardFooter } from '../CardFooter';

type Props = {
  label: string | null;
  isLocked: boolean;
  /**
   * Zero draws no badge at all.
   */
  pending: number;
  people: readonly AssigneeEntry[];
  users?: readonly AssigneeEntry[];
};

export function ProjectCardFooter({ label, isLocked, pending, people, users }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // `accessible` makes each badge a single element for screen readers, which then read the
  // translated label instead of an icon and a bare number.
  return (
    <CardFooter
      label={label}
      color={colors.primary}
      people={people}
      users={users}
      before={
        isLocked && (
          <View accessible accessibilityLabel={t('projectLock.lockedBadge')} style={styles.lock}>
            <Ionicons name="lock-closed" size={12} color={colors.primary} />
          </View>
        )
      }
      after={
        pending > 0 && (
          <View
            accessible
            accessibilityLabel={t('projectAdmin.pendingBadge', { count: pending })}
            style={[styles.badge, { borderColor: colors.warning }]}
          >
            <Ionicons name="hourglass-outline" size={10} color={colors.warning} />
            <BadgeCount count={pending} style={[styles.count, { color: colors.warning }]} />
          </View>
        )
      }
    />
  );
}

/**
 * The badge has a fixed height of 15: its borders take 2, which leaves 13 for the count's line of
 * 12.
 */
const styles = StyleSheet.create({
  lock: { marginRight: 1 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    height: 15,
    paddingHorizontal: 5,
    borderWidth: 1,
    borderRadius: radius.sm,
  },
  count: { fontFamily: fonts.bold, fontSize: 9, lineHeight: 12 },
});
