import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius } from '@/ui/theme';

type Props = { enabled: boolean; color: string; onRead: () => void; children: ReactNode };

const WIDTH = 96;
const READS_FROM = 56;
const FRICTION = 2;
/** A quick swipe may be short: it counts as if the finger had gone on for this long. */
const GLIDE_S = 0.05;
const START_DISTANCE = 10;
/** More than any drag reaches: swipes to the right open the sidebar instead. */
const NEVER = 10_000;

/** A swipe to the left marks the card as read. The card then slides back by itself. */
export function SwipeToRead({ enabled, color, onRead, children }: Props) {
  const { t } = useTranslation();
  const x = useSharedValue(0);
  const read = () => onRead();
  const pan = usePanGesture({
    enabled,
    activeOffsetX: [-START_DISTANCE, NEVER],
    // Else a finger that scrolls the list, and strays to the left, would swipe on a phone.
    failOffsetY: [-START_DISTANCE, START_DISTANCE],
    onUpdate: ({ translationX }) => {
      'worklet';
      x.set(Math.max(-WIDTH, Math.min(0, translationX / FRICTION)));
    },
    onDeactivate: ({ translationX, velocityX, canceled }) => {
      'worklet';
      const goal = (translationX + velocityX * GLIDE_S) / FRICTION;
      const isRead = !canceled && goal < -READS_FROM;
      if (isRead) scheduleOnRN(read);
      x.set(withSequence(withTiming(isRead ? -WIDTH : 0), withTiming(0)));
    },
  });
  const moved = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }] }));
  const uncovered = useAnimatedStyle(() => ({ opacity: x.get() < 0 ? 1 : 0 }));
  return (
    <View style={styles.row}>
      <Animated.View aria-hidden style={[styles.action, { backgroundColor: color }, uncovered]}>
        <Ionicons name="checkmark-done" size={20} color="#FFFFFF" />
        <Text style={styles.label}>{t('notificationsPage.markRead')}</Text>
      </Animated.View>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <Animated.View style={moved}>{children}</Animated.View>
      </GestureDetector>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { overflow: 'hidden' },
  action: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: radius.lg,
  },
  label: { fontFamily: fonts.semibold, fontSize: 12, color: '#FFFFFF' },
});
