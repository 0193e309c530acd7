import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { useBubbleSize } from './look';

const FURTHEST = 72;
const REPLIES_FROM = 48;

/** Dragging a message far enough to the right starts a reply to it. */
export function SwipeToReply({ onReply, children }: { onReply?: () => void; children: ReactNode }) {
  const { colors } = useAppTheme();
  const { marginLeft } = useBubbleSize();
  const offset = useSharedValue(0);
  const triggerReply = () => onReply?.();
  const pan = usePanGesture({
    activeOffsetX: 12,
    failOffsetY: [-18, 18],
    onUpdate: ({ translationX }) => {
      'worklet';
      offset.set(Math.min(FURTHEST, Math.max(0, translationX)));
    },
    onDeactivate: ({ translationX, canceled }) => {
      'worklet';
      if (!canceled && translationX >= REPLIES_FROM) scheduleOnRN(triggerReply);
    },
    onFinalize: () => {
      'worklet';
      offset.set(withSpring(0, { damping: 18, stiffness: 240 }));
    },
  });
  const row = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const badge = useAnimatedStyle(() => ({
    opacity: Math.min(1, offset.get() / 42),
    transform: [{ scale: 0.75 + 0.25 * Math.min(1, offset.get() / REPLIES_FROM) }],
  }));
  return (
    <View>
      <View style={[styles.place, { left: marginLeft }]}>
        <Animated.View style={[styles.badge, { backgroundColor: colors.surfaceSoft }, badge]}>
          <Ionicons name="arrow-undo" size={18} color={colors.text} />
        </Animated.View>
      </View>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <Animated.View style={row}>{children}</Animated.View>
      </GestureDetector>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'none' },
  badge: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
});
