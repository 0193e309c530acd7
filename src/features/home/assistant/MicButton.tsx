import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';

const SWELL = { duration: 1100, easing: Easing.out(Easing.quad) };

type Props = { listening: boolean; label: string; onPress: () => void };

/** While it listens, a ring swells from it again and again. */
export function MicButton({ listening, label, onPress }: Props) {
  const { palette } = useHomeLook();
  const pulse = useSharedValue(0);
  useEffect(
    () => pulse.set(listening ? withRepeat(withTiming(1, SWELL), -1) : withTiming(0, { duration: 150 })),
    [listening, pulse],
  );
  const ring = useAnimatedStyle(() => {
    const value = pulse.get();
    return { opacity: value > 0 ? 0.35 * (1 - value) : 0, transform: [{ scale: 1 + 0.7 * value }] };
  });
  const disc = [styles.disc, { backgroundColor: palette.accent }];
  return (
    <View style={styles.place}>
      <Animated.View style={[disc, styles.ring, ring]} />
      <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPress} style={disc}>
        <Ionicons name={listening ? 'stop' : 'mic'} size={26} color={palette.onAccent} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { marginTop: 4, alignSelf: 'center' },
  disc: { width: 60, height: 60, borderRadius: 30, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', pointerEvents: 'none' },
});
