import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { cancelAnimation, Easing, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import Svg from 'react-native-svg';
import { KELPO_ALERT } from './figure-data';
import { KelpoFigure, kelpoHeight } from './KelpoFigure';
import { BELL_SIZE, KelpoNotification } from './KelpoNotification';
import { backAndForth, forever, inTurn, moveTo } from './motion';
import { Paper } from './Paper';
import { Shapes } from './Shapes';
import { KELPO_PAPER_COLORS, type KelpoMoment, type KelpoMood } from './shape';
import { blinking, useBlink } from './useBlink';

const PAPERS = [...KELPO_PAPER_COLORS, ...KELPO_PAPER_COLORS];

/** How far the bell reaches beyond the figure. */
const BELL_ABOVE = 12;
const BELL_BESIDE = 19;

/** The figure's centre in the bell's coordinates: the bell sways around it, together with the figure. */
const aroundFigure = (size: number) => [
  BELL_SIZE - BELL_BESIDE - size / 2,
  BELL_ABOVE + kelpoHeight(size) / 2,
  0,
];

const hop = () => inTurn(moveTo(-11, 150, Easing.out(Easing.quad)), moveTo(0, 320, Easing.bounce));

type Props = {
  size?: number;
  mood?: KelpoMood;
  moment?: KelpoMoment;
  /** A change makes the figure hop. */
  hopKey?: unknown;
  /** A change makes the figure hop, and throw confetti unless the new value is 0. */
  celebrateKey?: number;
  notificationCount?: number;
  onNotificationPress?: () => void;
  onPress?: () => void;
  accessibilityLabel?: string;
};

/** The mascot as a companion: it blinks, sways, hops when touched and celebrates. */
export default function Kelpo({
  size = 48,
  mood = 'idle',
  moment = 'day',
  hopKey = 0,
  celebrateKey = 0,
  notificationCount = 0,
  onNotificationPress,
  onPress,
  accessibilityLabel,
}: Props) {
  const { openness, blinkProps } = useBlink();
  const sway = useSharedValue(0);
  const lift = useSharedValue(0);
  const seenKeys = useRef({ hopKey, celebrateKey });

  useEffect(() => {
    openness.set(blinking(2800));
    sway.set(inTurn(moveTo(3, 1500), backAndForth(moveTo(-3, 1500))));
    return () => {
      cancelAnimation(openness);
      cancelAnimation(sway);
    };
  }, [openness, sway]);

  useEffect(() => {
    const seen = seenKeys.current;
    if (seen.hopKey === hopKey && seen.celebrateKey === celebrateKey) return;
    seenKeys.current = { hopKey, celebrateKey };
    lift.set(hop());
  }, [hopKey, celebrateKey, lift]);

  const bodyStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: lift.get() }, { rotate: `${sway.get()}deg` }],
  }));

  const area = { width: size, height: kelpoHeight(size) };

  // The bell moves with the figure but isn't part of its button.
  return (
    <View style={area}>
      <Pressable
        style={area}
        hitSlop={6}
        accessible={Boolean(onPress)}
        focusable={Boolean(onPress)}
        accessibilityRole={onPress && 'button'}
        accessibilityLabel={accessibilityLabel}
        onPress={() => {
          lift.set(hop());
          onPress?.();
        }}
      >
        <View style={styles.confetti}>
          {PAPERS.map((color, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the papers never change places
            <Paper key={index} index={index} burst={celebrateKey} color={color} />
          ))}
        </View>
        <Animated.View style={bodyStyle}>
          <KelpoFigure size={size} mood={mood} moment={moment} blinkProps={blinkProps} />
        </Animated.View>
      </Pressable>
      {notificationCount > 0 && (
        <Animated.View style={[styles.bell, { transformOrigin: aroundFigure(size) }, bodyStyle]}>
          <KelpoNotification count={notificationCount} onPress={onNotificationPress} />
        </Animated.View>
      )}
      {mood === 'worried' && <AlertMark besideBell={notificationCount > 0} />}
    </View>
  );
}

/** The exclamation mark at the figure's upper right, or at its left if the bell is there. */
function AlertMark({ besideBell }: { besideBell: boolean }) {
  const { width, height, shapes } = KELPO_ALERT;
  const scale = useSharedValue(1);
  useEffect(() => {
    scale.set(forever(inTurn(moveTo(1.2, 500), moveTo(1, 500))));
    return () => cancelAnimation(scale);
  }, [scale]);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View style={[styles.alert, besideBell ? { left: -6 } : { right: -6 }, pulse]}>
      <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
        <Shapes shapes={shapes} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  confetti: { position: 'absolute', left: '50%', top: '45%', pointerEvents: 'none' },
  bell: { position: 'absolute', top: -BELL_ABOVE, right: -BELL_BESIDE },
  alert: { position: 'absolute', top: -4, pointerEvents: 'none' },
});
