import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { ActivityIndicator, type LayoutRectangle, Pressable, Text, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { type IconName, Ionicons } from '@/ui/icons';
import { BusyGlow } from './BusyGlow';
import { AuthScreenStyles as styles, winterColors } from './styles';

const SIDEWAYS = { start: { x: 0, y: 0 }, end: { x: 1, y: 0 } };

type Props = {
  label: string;
  icon: IconName;
  isBusy: boolean;
  /** While false the button is grey, but a press still says what is missing. */
  isReady?: boolean;
  isDisabled?: boolean;
  /** Neither shrinks under the finger nor glows. */
  isCalm?: boolean;
  glowsInCorner?: boolean;
  onPress: () => void;
};

export function SubmitButton({
  label,
  icon,
  isBusy,
  isReady = true,
  isDisabled = false,
  isCalm = false,
  glowsInCorner = false,
  onPress,
}: Props) {
  const [ring, setRing] = useState<LayoutRectangle | null>(null);
  const scale = useSharedValue(1);
  const readiness = useSharedValue(isReady ? 1 : 0);
  useEffect(() => readiness.set(withTiming(isReady ? 1 : 0, { duration: 280 })), [isReady, readiness]);

  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const ready = useAnimatedStyle(() => ({ opacity: readiness.get() }));

  return (
    <Animated.View style={[styles.buttonWrapper, scaled]}>
      <View style={styles.buttonGlowWrapper} onLayout={({ nativeEvent }) => setRing(nativeEvent.layout)}>
        {isBusy && !isCalm && ring && <BusyGlow ring={ring} inCorner={glowsInCorner} />}
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={label}
          aria-busy={isBusy}
          disabled={isBusy || isDisabled}
          onPress={onPress}
          onPressIn={() => !isCalm && scale.set(withSpring(0.975, { damping: 16 }))}
          onPressOut={() => scale.set(withSpring(1, { damping: 13 }))}
          style={({ pressed }) => [styles.button, isCalm && pressed && { opacity: 0.85 }]}
        >
          <LinearGradient
            colors={[winterColors.muted, winterColors.border]}
            {...SIDEWAYS}
            style={styles.buttonBackgroundFill}
          />
          <Animated.View style={[styles.buttonBackgroundFill, ready]}>
            <LinearGradient
              colors={[winterColors.primary, winterColors.primaryDark]}
              {...SIDEWAYS}
              style={styles.buttonBackgroundFill}
            />
          </Animated.View>
          <View style={styles.buttonContent}>
            {isBusy ? (
              <ActivityIndicator color="#FFFFFF" />
            ) : (
              <>
                <Text style={styles.buttonText}>{label}</Text>
                <Ionicons name={icon} size={19} color="#FFFFFF" />
              </>
            )}
          </View>
        </Pressable>
      </View>
    </Animated.View>
  );
}
