import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';

type Props = {
  checked: boolean;
  onPress?: () => void;
  disabled?: boolean;
  size?: number;
  color?: string;
  icon?: IconName;
};

const FILL = { duration: 600, easing: Easing.out(Easing.cubic) };
const MARK = { damping: 12, stiffness: 210, mass: 0.7 };
const MARK_DELAY = 570;
const UNMARK = { duration: 70, easing: Easing.out(Easing.quad) };
const EMPTY = { duration: 205, easing: Easing.inOut(Easing.quad) };
const EMPTY_DELAY = 45;

/** The tick box of an item. It fills from the left, then the mark springs in. */
export function AnimatedCheckbox({
  checked,
  onPress,
  disabled = false,
  size = 23,
  color,
  icon = 'checkmark',
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const ground = color ?? colors.success;
  const outline = colors.text;
  const fillProgress = useSharedValue(checked ? 1 : 0);
  const checkProgress = useSharedValue(checked ? 1 : 0);
  const shown = useRef(checked);

  useEffect(() => {
    if (shown.current === checked) return;
    shown.current = checked;
    cancelAnimation(fillProgress);
    cancelAnimation(checkProgress);
    if (checked) {
      fillProgress.set(withTiming(1, FILL));
      checkProgress.set(withDelay(MARK_DELAY, withSpring(1, MARK)));
    } else {
      checkProgress.set(withTiming(0, UNMARK));
      fillProgress.set(withDelay(EMPTY_DELAY, withTiming(0, EMPTY)));
    }
  }, [checked, fillProgress, checkProgress]);

  const borderWidth = size <= 15 ? 1 : 1.5;
  const frame = useAnimatedStyle(() => ({
    borderColor: interpolateColor(fillProgress.get(), [0, 1], [outline, ground]),
  }));
  const fill = useAnimatedStyle(() => ({
    width: size * fillProgress.get(),
    transform: [{ translateX: -size * (1 - fillProgress.get()) * 0.08 }],
  }));
  const mark = useAnimatedStyle(() => ({
    opacity: checkProgress.get(),
    transform: [{ scale: 0.6 + 0.4 * checkProgress.get() }],
  }));

  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={checked}
      accessibilityLabel={t(`checklistComponents.checkbox.${checked ? 'uncheck' : 'complete'}`)}
      disabled={disabled}
      hitSlop={8}
      onPress={() => {
        if (checked) hapticFeedback.selection();
        else hapticFeedback.light();
        onPress?.();
      }}
      style={({ pressed }) => ({
        width: size,
        height: size,
        opacity: disabled ? 0.45 : pressed ? 0.72 : 1,
      })}
    >
      <Animated.View
        style={[
          styles.frame,
          { width: size, height: size, borderWidth, borderRadius: Math.max(3, Math.round(size * 0.2)) },
          frame,
        ]}
      >
        <Animated.View
          style={[styles.fill, { top: -borderWidth, height: size, backgroundColor: ground }, fill]}
        />
      </Animated.View>
      <Animated.View style={[styles.mark, mark]}>
        <Ionicons
          name={icon}
          size={Math.round(size * (icon === 'checkmark' ? 0.76 : 0.62))}
          color="#FFFFFF"
        />
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  fill: { position: 'absolute', left: 0 },
  mark: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
