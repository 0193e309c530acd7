import { type ReactNode, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { DECELERATE } from '../movement';

const DOWN = [{ rotate: '90deg' }];
const RIGHT = [{ rotate: '0deg' }];
const turnFrom = (transform: typeof DOWN) => ({
  animationName: css.keyframes({ from: { transform } }),
  animationDuration: 200,
  animationTimingFunction: DECELERATE,
});
const [OPENING, CLOSING] = [turnFrom(RIGHT), turnFrom(DOWN)];

type Props = { isOpen: boolean; style: StyleProp<ViewStyle>; children: ReactNode };

/**
 * An arrow that points right while closed and down while open. It is animated only once it has turned: in a
 * long list few ever do.
 */
export function Turning({ isOpen, style, children }: Props) {
  const [last, setLast] = useState({ isOpen, hasTurned: false });
  if (last.isOpen !== isOpen) setLast({ isOpen, hasTurned: true });
  const look = [style, { transform: isOpen ? DOWN : RIGHT }];
  if (!last.hasTurned) return <View style={look}>{children}</View>;
  return (
    <Animated.View key={String(isOpen)} style={[look, isOpen ? OPENING : CLOSING]}>
      {children}
    </Animated.View>
  );
}
