import { StyleSheet, Text, View } from 'react-native';
import type { ActivityEntry } from '@/data/api';
import type { Id } from '@/data/records';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { shownText, UserAvatar } from '@/ui/widgets';
import { changeText } from '../rules/change-text';
import { momentText } from '../rules/moment-text';
import { actionIcon, isRemoval, SUBJECT_ICONS } from './action-look';

type Props = { entry: ActivityEntry; shownFor: Id };

export function ActivityEntryRow({ entry, shownFor }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { action, actor, resourceType, subject, changes, updatedAt } = entry;
  const locale = localeTag(i18n.language);
  const subjectIcon = SUBJECT_ICONS[resourceType];
  const date = momentText(updatedAt, locale);
  return (
    <View style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
      <View style={styles.avatar}>
        <UserAvatar user={actor ?? {}} size={30} />
        <Badge action={action} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[styles.headline, { color: colors.text }]}>
          <Text style={styles.name}>{actor?.name || t('activity.unknownUser')}</Text>{' '}
          {t(`activity.actions.${action}`, { defaultValue: action })}
        </Text>
        {String(entry.resourceId) !== shownFor && (
          <View style={styles.subject}>
            {subjectIcon && <Ionicons name={subjectIcon} size={13} color={colors.muted} />}
            <Text numberOfLines={1} style={[styles.subjectText, { color: colors.text }]}>
              {subject}
            </Text>
          </View>
        )}
        {changes?.map((change, index) => (
          <Text
            // biome-ignore lint/suspicious/noArrayIndexKey: the lines of an entry never change places.
            key={index}
            numberOfLines={2}
            style={[styles.change, { color: colors.muted }]}
          >
            {shownText(changeText(change, { t, locale }))}
          </Text>
        ))}
        {date !== '' && <Text style={[styles.date, { color: colors.subtleText }]}>{date}</Text>}
      </View>
    </View>
  );
}

function Badge({ action }: { action: string }) {
  const { colors } = useAppTheme();
  const look = isRemoval(action)
    ? { color: colors.danger, ground: colors.surfaceSoft }
    : { color: colors.primary, ground: colors.primarySurface };
  return (
    <View style={[styles.badge, { backgroundColor: look.ground, borderColor: colors.surface }]}>
      <Ionicons name={actionIcon(action)} size={9} color={look.color} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    paddingVertical: spacing.md,
    flexDirection: 'row',
    gap: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  avatar: { width: 34, height: 34 },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 16,
    height: 16,
    borderRadius: 8,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, gap: 3 },
  headline: { fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
  name: { fontFamily: fonts.bold },
  subject: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  subjectText: { flex: 1, minWidth: 0, fontFamily: fonts.semibold, fontSize: 12.5, lineHeight: 17 },
  change: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
  date: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
});
