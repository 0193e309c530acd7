import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { usePulse } from './usePulse';

const WIDTHS = ['88%', '56%'] as const;

/** Shown while a linked note or checklist is loaded for the first time. */
export function LinkedContentSkeleton({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const pulse = usePulse();
  const backgroundColor = isDark ? colors.surfaceSoft : colors.border;
  return (
    <Animated.View
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
      style={[styles.column, pulse, style]}
    >
      {WIDTHS.map((width) => (
        <View key={width} style={[styles.line, { width, backgroundColor }]} />
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: { marginTop: 10, marginBottom: 8, gap: 9, pointerEvents: 'none' },
  line: { height: 11, borderRadius: 6 },
});
