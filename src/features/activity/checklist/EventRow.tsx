import { StyleSheet, Text, View } from 'react-native';
import type { ChecklistActivityEvent } from '@/data/api';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { momentText } from '../rules/moment-text';
import { eventDetail, eventLook, eventTitle } from './event-look';

export function EventRow({ event }: { event: ChecklistActivityEvent }) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { icon, color, soft } = eventLook(event);
  const detail = eventDetail(event, t);
  const date = momentText(event.at, localeTag(i18n.language));
  const isRemoved = event.type === 'itemRemoved';
  return (
    <View style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
      <View style={[styles.circle, { backgroundColor: soft ? colors.surfaceSoft : colors.primarySurface }]}>
        <Ionicons name={icon} size={16} color={colors[color]} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {eventTitle(event, t)}
        </Text>
        {detail !== '' && (
          <Text
            numberOfLines={3}
            style={[
              styles.detail,
              { color: isRemoved ? colors.muted : colors.text },
              isRemoved && styles.struck,
            ]}
          >
            {shownText(detail)}
          </Text>
        )}
        {date !== '' && <Text style={[styles.date, { color: colors.subtleText }]}>{date}</Text>}
      </View>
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
  circle: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 3 },
  title: { fontFamily: fonts.semibold, fontSize: 13.5, lineHeight: 19 },
  detail: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
  struck: { textDecorationLine: 'line-through' },
  date: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
});
