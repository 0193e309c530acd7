import { StyleSheet } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import { AppSplash } from '@/ui/splash';

/** Covers the app while it gets ready. */
export function SplashOverlay({ ready }: { ready: boolean }) {
  return (
    <Animated.View testID="splash" exiting={FadeOut.duration(280)} style={styles.overlay}>
      <AppSplash ready={ready} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ overlay: { ...StyleSheet.absoluteFill, zIndex: 1000 } });
