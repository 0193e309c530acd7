/*
 * Draws placeholder rows in the shape of the real list: a short bar on the left and a bordered
 * card holding three more. Every bar takes the same pulse style, so they animate together. The
 * outer view is one accessible element with the progressbar role and a translated label, which
 * lets a screen reader announce the loading once.
 */
import { type DimensionValue, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { usePulse } from '@/ui/widgets';

/**
 * Widths of the middle bar, row by row; the length of this array is also the number of rows.
 */
const TITLES: DimensionValue[] = ['52%', '74%', '52%', '74%'];

/** The placeholder for a day's reminders while they load. */
export function ReminderListSkeleton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const pulse = usePulse();
  const bar = (width: DimensionValue, height: number) => (
    <Animated.View style={[styles.bar, { width, height, backgroundColor: colors.selected }, pulse]} />
  );
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
      style={styles.list}
    >
      {TITLES.map((width, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change places.
        <View key={row} style={styles.row}>
          {bar(34, 10)}
          <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
            {bar('34%', 8)}
            {bar(width, 14)}
            {bar('26%', 18)}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.md, pointerEvents: 'none' },
  row: { flexDirection: 'row', gap: spacing.lg },
  card: { flex: 1, padding: spacing.md, gap: 9, borderWidth: 1, borderRadius: radius.lg },
  bar: { borderRadius: radius.sm },
});
