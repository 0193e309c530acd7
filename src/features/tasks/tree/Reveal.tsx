import { type ReactNode, useState } from 'react';
import Animated, { css } from 'react-native-reanimated';
import { DECELERATE } from '../movement';
import { useTaskScreen } from '../TaskScreenContext';

const FADE_IN = {
  animationName: css.keyframes({ from: { opacity: 0, transform: [{ translateY: -8 }] } }),
  animationDuration: 200,
  animationTimingFunction: DECELERATE,
  animationFillMode: 'backwards',
} as const;

/** Fades a row in when it comes with a task that was just opened. A row that merely scrolls into view stands there. */
export function Reveal({ delay, children }: { delay?: number; children: ReactNode }) {
  const { screen } = useTaskScreen();
  const [isNew] = useState(() => delay !== undefined && screen.get().recentExpand !== null);
  return isNew ? (
    <Animated.View style={{ ...FADE_IN, animationDelay: delay }}>{children}</Animated.View>
  ) : (
    children
  );
}
