import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { useHomeLook } from '../look/HomeLook';
import { useTaskSwipe } from './useTaskSwipe';

type Props = {
  /** Lets the row move once by itself, to show that it can be swiped. */
  nudge?: boolean;
  onComplete: () => void;
  /** Without it the row doesn't move to the left. */
  onSnooze: (() => void) | null;
  snoozeLabel?: string;
  /** Must be opaque, as the labels of both actions lie beneath. */
  children: ReactNode;
};

/** A row that is completed by a swipe to the right and put off by one to the left. */
export function SwipeTaskRow({ nudge = false, onComplete, onSnooze, snoozeLabel, children }: Props) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const swipe = useTaskSwipe({ nudge, onComplete, onSnooze });
  return (
    <View {...swipe.touches} style={styles.swipeRow}>
      <Animated.View aria-hidden style={[styles.swipeAction, styles.swipeDone, swipe.uncoveredLeft]}>
        <Text style={styles.swipeLabel}>{t('home.today.complete')}</Text>
      </Animated.View>
      <Animated.View aria-hidden style={[styles.swipeAction, styles.swipeSnooze, swipe.uncoveredRight]}>
        <Text style={styles.swipeLabel}>{snoozeLabel ?? t('home.today.snooze')}</Text>
      </Animated.View>
      <GestureDetector gesture={swipe.gesture} touchAction="pan-y" userSelect="auto">
        <Animated.View style={swipe.moved}>{children}</Animated.View>
      </GestureDetector>
    </View>
  );
}
