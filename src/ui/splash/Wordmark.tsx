import { StyleSheet, Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { fonts } from '../theme';

type Props = { width: number; reveal: SharedValue<number>; onMeasured: (width: number) => void };

/** The product name below the logo, uncovered from left to right as `reveal` goes from 0 to 1. */
export function Wordmark({ width, reveal, onMeasured }: Props) {
  const mask = useAnimatedStyle(() => ({
    width: width * reveal.get(),
    opacity: reveal.get() > 0 ? 1 : 0,
  }));
  return (
    <View style={styles.slot}>
      <View
        style={styles.measured}
        onLayout={({ nativeEvent }) => onMeasured(Math.ceil(nativeEvent.layout.width) + 1)}
      >
        <Name />
      </View>
      <View style={{ width }}>
        <Animated.View style={[styles.mask, mask]}>
          {/* Wider than the name, so that it never wraps or shortens while the mask grows. */}
          <View style={{ width: width + 8 }}>
            <Name />
          </View>
        </Animated.View>
      </View>
    </View>
  );
}

const Name = () => (
  <Text style={styles.name} numberOfLines={1} ellipsizeMode="clip" allowFontScaling={false}>
    <Text style={styles.strong}>Tenvo</Text>
    <Text style={styles.soft}>Lis</Text>
  </Text>
);

const styles = StyleSheet.create({
  slot: { position: 'absolute', top: 178, left: -80, right: -80, alignItems: 'center' },
  measured: { position: 'absolute', opacity: 0 },
  mask: { overflow: 'hidden' },
  name: { fontSize: 36, lineHeight: 45, letterSpacing: -0.36 },
  strong: { fontFamily: fonts.brandStrong, color: '#F0F7FB' },
  soft: { fontFamily: fonts.brandSoft, color: '#8CC3C8' },
});
