import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';

const LINE_WIDTHS = [78, 56, 88, 66, 74, 48] as const;
const WITH_SHORT_LINE = [0, 3];
const SWEEP = { duration: 950, easing: Easing.inOut(Easing.quad) };

/** Shown in place of the items while they are loaded. */
export function ChecklistLoadingPlaceholder() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { width } = useWindowDimensions();
  const progress = useSharedValue(0);
  useEffect(() => progress.set(withRepeat(withTiming(1, SWEEP), -1)), [progress]);
  const sweep = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.5, 1], [0.12, 0.28, 0.12]),
    transform: [{ translateX: interpolate(progress.get(), [0, 1], [-0.6 * width, width]) }],
  }));
  const shape = { backgroundColor: colors.surfaceSoft, borderColor: colors.border };
  const rule = { borderBottomColor: colors.border };
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('checklistComponents.loading')}
      style={[styles.column, { backgroundColor: colors.bg }]}
    >
      <View style={[styles.summary, rule]}>
        <View style={[styles.shape, shape, { width: 118, height: 15 }]} />
        <View style={[styles.shape, shape, { width: 224, maxWidth: '72%', height: 11 }]} />
      </View>
      {LINE_WIDTHS.map((line, index) => (
        <View key={line} style={[styles.row, rule]}>
          <View style={[styles.box, shape]} />
          <View style={styles.lines}>
            <View style={[styles.shape, shape, { width: `${line}%`, height: 14 }]} />
            {WITH_SHORT_LINE.includes(index) && (
              <View style={[styles.shape, shape, { width: '42%', height: 11 }]} />
            )}
          </View>
          <View style={[styles.circle, shape]} />
        </View>
      ))}
      <Animated.View style={[styles.band, { backgroundColor: colors.primarySurface }, sweep]} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, paddingHorizontal: 20, overflow: 'hidden' },
  summary: { paddingVertical: 14, gap: 9, borderBottomWidth: StyleSheet.hairlineWidth },
  shape: { borderRadius: 6, borderWidth: StyleSheet.hairlineWidth },
  row: {
    minHeight: 82,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  box: { width: 23, height: 23, borderRadius: 5, borderWidth: 1 },
  lines: { flex: 1, gap: 9 },
  circle: { width: 16, height: 16, borderRadius: 8, borderWidth: StyleSheet.hairlineWidth },
  band: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 90, pointerEvents: 'none' },
});
