import { type DimensionValue, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { DAY_WIDTH } from '@/ui/calendar-days';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { usePulse } from '@/ui/widgets';

const times = (count: number) => Array.from({ length: count }, (_, index) => index);

/** The placeholder for the month and the day's list while they load. */
export function CalendarSkeleton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const pulse = usePulse();
  const bar = (width: DimensionValue, height: number) => (
    <View style={[styles.bar, { width, height, backgroundColor: colors.border }]} />
  );
  return (
    <Animated.View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
      style={[styles.page, pulse]}
    >
      <View style={[styles.card, { borderColor: colors.border }]}>
        {bar('45%', 20)}
        <View style={styles.days}>
          {times(7).map((day) => (
            <View key={day} style={styles.weekday}>
              {bar(24, 9)}
            </View>
          ))}
          {times(42).map((day) => (
            <View key={day} style={styles.day}>
              <View style={[styles.circle, { backgroundColor: colors.border }]} />
            </View>
          ))}
        </View>
      </View>
      {bar('38%', 18)}
      {times(3).map((row) => (
        <View key={row} style={[styles.row, { borderColor: colors.border }]}>
          {bar(42, 42)}
          <View style={styles.texts}>
            {bar('30%', 9)}
            {bar('70%', 14)}
          </View>
        </View>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  page: { padding: spacing.lg, gap: spacing.lg, pointerEvents: 'none' },
  card: {
    alignItems: 'center',
    gap: spacing.lg,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.xl,
  },
  days: { flexDirection: 'row', flexWrap: 'wrap' },
  weekday: { width: DAY_WIDTH, alignItems: 'center', marginBottom: spacing.sm },
  day: { width: DAY_WIDTH, height: 48, alignItems: 'center' },
  circle: { width: 36, height: 36, marginTop: 4, borderRadius: 18 },
  bar: { borderRadius: radius.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  texts: { flex: 1, gap: spacing.sm },
});
