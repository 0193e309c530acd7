import { StyleSheet, Text, View } from 'react-native';
import type { CalendarFeedStatus } from '@/data/api';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

/** Whether there is a link, and since when. */
export function StatusRow({ status: { active, createdAt } }: { status: CalendarFeedStatus }) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const date = formatDeviceDateTime(createdAt, localeTag(i18n.language), {
    day: 'numeric',
    month: 'long',
    year: 'numeric',
  });
  return (
    <View style={styles.row}>
      <View style={[styles.tile, { backgroundColor: active ? colors.selectedSoft : colors.surfaceSoft }]}>
        <Ionicons name="calendar-outline" size={24} color={active ? colors.success : colors.muted} />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: colors.text }]}>
          {t(active ? 'calendarFeed.activeTitle' : 'calendarFeed.inactiveTitle')}
        </Text>
        {active && !!date && (
          <Text style={[styles.since, { color: colors.muted }]}>
            {t('calendarFeed.activeSince', { date })}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  tile: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: radius.lg },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 17 },
  since: { fontFamily: fonts.regular, fontSize: 13 },
});
