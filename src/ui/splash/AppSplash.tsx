import { Image } from 'expo-image';
import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { coverScreen } from './cover-screen';
import { splashPictures } from './pictures';
import { Wordmark } from './Wordmark';

const LOGO_SIZE = 168;

/** The animated splash over the whole screen. It rests until `ready`, then plays its entrance once. */
export function AppSplash({ ready = true }: { ready?: boolean }) {
  const [picture] = useState(() => coverScreen(Dimensions.get('screen'), splashPictures.backgroundSize));
  const [wordWidth, setWordWidth] = useState(0);
  const scale = useSharedValue(0.94);
  const lift = useSharedValue(0);
  const reveal = useSharedValue(0);

  useEffect(() => {
    if (!ready || wordWidth === 0) return;
    const easeOut = Easing.out(Easing.cubic);
    scale.set(withTiming(1, { duration: 500, easing: easeOut }));
    lift.set(withDelay(250, withTiming(-34, { duration: 450, easing: easeOut })));
    reveal.set(withDelay(400, withTiming(1, { duration: 600, easing: Easing.inOut(Easing.cubic) })));
  }, [ready, wordWidth, scale, lift, reveal]);

  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: lift.get() }] }));
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return (
    <View style={styles.screen} accessible accessibilityRole="image" accessibilityLabel="TenvoLis">
      <StatusBar style="light" />
      <NavigationBar style="light" />
      <Image source={splashPictures.background} contentFit="fill" style={[styles.picture, picture]} />
      <Animated.View style={[styles.group, lifted]}>
        <Animated.View style={scaled}>
          <Image source={splashPictures.logo} contentFit="contain" style={styles.logo} />
        </Animated.View>
        {ready && <Wordmark width={wordWidth} reveal={reveal} onMeasured={setWordWidth} />}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#12333B',
  },
  picture: { position: 'absolute' },
  group: { width: LOGO_SIZE, height: LOGO_SIZE },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE },
});
