import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { type SkeletonCard, skeletonColumns } from './skeleton-cards';

type Props = { count?: number; style?: StyleProp<ViewStyle> };

/** The pulsing placeholder of a two-column card grid. */
export function CardGridSkeleton({ count = 6, style }: Props) {
  const { t } = useTranslation();
  const pulse = useSharedValue(0);

  useEffect(() => {
    pulse.set(withRepeat(withTiming(1, { duration: 720 }), -1, true));
    return () => cancelAnimation(pulse);
  }, [pulse]);

  const [left, right] = skeletonColumns(count);
  return (
    <View
      style={[styles.grid, style, styles.untouchable]}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
    >
      <Column cards={left} pulse={pulse} />
      <Column cards={right} pulse={pulse} />
    </View>
  );
}

function Column({ cards, pulse }: { cards: SkeletonCard[]; pulse: SharedValue<number> }) {
  return (
    <View style={styles.column}>
      {cards.map((card) => (
        <Card key={card.id} card={card} pulse={pulse} />
      ))}
    </View>
  );
}

function Card({ card, pulse }: { card: SkeletonCard; pulse: SharedValue<number> }) {
  const { colors, isDark } = useAppTheme();
  const fill = { backgroundColor: isDark ? colors.surfaceSoft : colors.border };
  const pulsing = useAnimatedStyle(() => ({ opacity: 0.42 + 0.48 * pulse.get() }));
  const look = { height: card.height, backgroundColor: colors.surface, borderColor: colors.border };

  return (
    <Animated.View style={[styles.card, look, pulsing]}>
      <View style={[styles.tab, fill]} />
      <View style={styles.heading}>
        <View style={[styles.icon, fill]} />
        <View style={[styles.title, card.hasShortTitle ? styles.shortTitle : styles.fullTitle, fill]} />
      </View>
      {card.bars.map(({ id, width }) => (
        <View key={id} style={[styles.bar, id === 0 && styles.firstBar, fill, { width }]} />
      ))}
      <View style={styles.footer}>
        <View style={[styles.avatar, fill]} />
        <View style={[styles.badge, fill]} />
      </View>
    </Animated.View>
  );
}

const GAP = spacing.md;

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    gap: GAP,
    paddingHorizontal: spacing.md,
    paddingTop: spacing.xs,
    paddingBottom: 120,
  },
  untouchable: { pointerEvents: 'none' },
  column: { flex: 1, gap: GAP },
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: radius.lg,
    paddingHorizontal: 14,
    paddingTop: spacing.xl,
    paddingBottom: 13,
  },
  tab: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: '43%',
    height: 13,
    borderBottomRightRadius: radius.sm,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  icon: { width: 25, height: 25, borderRadius: radius.sm },
  title: { height: 13, borderRadius: 6 },
  shortTitle: { width: '52%' },
  fullTitle: { flex: 1 },
  bar: { height: 10, marginTop: 10, borderRadius: 6 },
  firstBar: { marginTop: 25 },
  footer: { marginTop: 'auto', flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
  avatar: { width: 24, height: 24, borderRadius: 12 },
  badge: { width: 48, height: 9, marginBottom: 7, borderRadius: 6 },
});
