import { Pressable, StyleSheet, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { tintOf, useTypeColors } from '../palette';

type Props = { day: Date; count: number; showsDone: boolean; onToggleDone: () => void };

/** The selected day, with a button that hides or shows its done tasks. */
export function AgendaHeading({ day, count, showsDone, onToggleDone }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { task: accent } = useTypeColors();
  return (
    <View style={styles.heading}>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={[styles.date, { color: colors.text }]}>
          {formatDeviceDateTime(day, localeTag(i18n.language), { day: 'numeric', month: 'long' })}
        </Text>
        <Text style={[styles.count, { color: colors.muted }]}>
          {t('calendarPage.contentCount', { count })}
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        hitSlop={6}
        onPress={onToggleDone}
        style={({ pressed }) => [
          styles.filter,
          { backgroundColor: tintOf(accent) },
          pressed && styles.pressed,
        ]}
      >
        <Ionicons name={showsDone ? 'eye-outline' : 'eye-off-outline'} size={15} color={accent} />
        <Text style={[styles.filterText, { color: accent }]}>
          {t(`calendarPage.filters.${showsDone ? 'all' : 'active'}`)}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', marginVertical: spacing.lg },
  texts: { flex: 1 },
  date: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 22 },
  count: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  filter: {
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
  },
  pressed: { opacity: 0.7 },
  filterText: { fontFamily: fonts.semibold, fontSize: 12 },
});
