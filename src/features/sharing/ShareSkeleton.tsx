/*
 * Draws grey shapes in the layout of a share tab: a title bar, rows of people and a panel below.
 * The animated style from `usePulse` sits on the outer view alone, so the shapes change together.
 * That view is also the one accessible element, which a screen reader meets as a progress bar with
 * a label.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { usePulse } from '@/ui/widgets';

/**
 * Each number is both the key of a row and its pattern: the odd rows, 1 and 3, get a first line of
 * 50% instead of 70%.
 */
const ROWS = [0, 1, 2, 3, 4];

/** Stands in for a tab while the lists are read. */
export function ShareSkeleton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const pulsing = usePulse(0.38, 0.82);
  // The colour depends on the theme, so it can't stand in the static styles below.
  const fill = { backgroundColor: colors.border };
  return (
    <Animated.View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
      style={[styles.all, pulsing]}
    >
      <View style={[styles.title, fill]} />
      {ROWS.map((row) => (
        <View key={row} style={styles.row}>
          <View style={[styles.avatar, fill]} />
          <View style={styles.lines}>
            <View style={[styles.line, row % 2 === 1 && styles.short, fill]} />
            <View style={[styles.line, styles.meta, fill]} />
          </View>
          <View style={[styles.check, fill]} />
        </View>
      ))}
      <View style={[styles.panel, fill]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  all: { gap: spacing.md },
  title: { width: '45%', height: 18, borderRadius: radius.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 52 },
  avatar: { width: 38, height: 38, borderRadius: 19 },
  lines: { flex: 1, gap: spacing.sm },
  line: { width: '70%', height: 12, borderRadius: 6 },
  short: { width: '50%' },
  meta: { width: '35%', height: 10 },
  check: { width: 24, height: 24, borderRadius: 12 },
  panel: { height: 90, borderRadius: radius.lg },
});
