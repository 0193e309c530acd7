import { useEffect, useRef } from 'react';
import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useAppTheme } from '@/ui/theme';

type Props = Omit<PressableProps, 'style'> & {
  /** Just ticked: the row flashes once. */
  settling: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The outer box of an item's row. */
export function AnimatedChecklistRow({ settling, style, children, ...others }: Props) {
  const { colors } = useAppTheme();
  const highlight = useSharedValue(0);
  const scale = useSharedValue(1);
  const wasSettling = useRef(settling);

  useEffect(() => {
    const begins = settling && !wasSettling.current;
    wasSettling.current = settling;
    if (!begins) return;
    highlight.set(withSequence(withTiming(1, { duration: 150 }), withTiming(0, { duration: 430 })));
    scale.set(withSequence(withTiming(0.985, { duration: 120 }), withTiming(1, { duration: 180 })));
  }, [settling, highlight, scale]);

  const box = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const flash = useAnimatedStyle(() => ({ opacity: highlight.get() * 0.16 }));
  return (
    <Animated.View style={box}>
      <Animated.View style={[styles.flash, { backgroundColor: colors.success }, flash]} />
      <Pressable {...others} style={style}>
        {children}
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ flash: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
