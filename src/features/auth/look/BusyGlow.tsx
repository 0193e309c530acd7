import { LinearGradient } from 'expo-linear-gradient';
import Animated from 'react-native-reanimated';
import { useTurning } from '@/ui/hooks/useTurning';
import { AuthScreenStyles as styles, winterColors } from './styles';

const COLORS = ['transparent', 'rgba(255,255,255,0.95)', winterColors.primary, 'transparent'] as const;
const TURN = 1100;

const CORNER = { width: 150, height: 150, left: -47, top: -47 };

type Props = { ring: { width: number; height: number }; inCorner: boolean };

/** A light that runs around a button, or around its top left corner. The button covers all but a thin rim. */
export function BusyGlow({ ring: { width, height }, inCorner }: Props) {
  const turned = useTurning(TURN);

  const side = 1.3 * Math.hypot(width, height);
  const around = { width: side, height: side, left: (width - side) / 2, top: (height - side) / 2 };
  return (
    <Animated.View style={[styles.glowRotator, inCorner ? CORNER : around, turned]}>
      <LinearGradient
        colors={COLORS}
        style={styles.glowGradient}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
      />
    </Animated.View>
  );
}
