import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTurning } from '@/ui/hooks/useTurning';

const TURN = 2500;

/** A light that turns behind a card, and so runs around its edge. */
export function TurningLight({ color }: { color: string }) {
  const turned = useTurning(TURN);
  return (
    <Animated.View style={[styles.light, turned]}>
      <LinearGradient
        colors={['transparent', 'transparent', color, 'transparent', 'transparent']}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={styles.half}
      />
    </Animated.View>
  );
}

// Larger than the widest card, so that its corners never show.
const SIDE = 900;

const styles = StyleSheet.create({
  light: {
    position: 'absolute',
    left: '50%',
    top: '50%',
    width: SIDE,
    height: SIDE,
    marginLeft: -SIDE / 2,
    marginTop: -SIDE / 2,
  },
  // The other half stays dark: one light turns, not two.
  half: { height: SIDE / 2 },
});
