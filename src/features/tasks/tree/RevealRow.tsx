import { type ReactNode, useState } from 'react';
import Animated, { css } from 'react-native-reanimated';
import { now } from '@/platform/clock';
import { DECELERATE } from '../movement';
import { useTaskScreen } from '../TaskScreenContext';

const FADE_IN = {
  animationName: css.keyframes({ from: { opacity: 0, transform: [{ translateY: -8 }] } }),
  animationDuration: 200,
  animationTimingFunction: DECELERATE,
  animationFillMode: 'backwards',
} as const;

/** Fades in the rows of a task that was just opened. Rows that scroll into view appear at once. */
export function RevealRow({ delay, children }: { delay?: number; children: ReactNode }) {
  const { screen } = useTaskScreen();
  const [animationDelay] = useState(() => {
    const { recentExpand, expandedAt } = screen.get();
    // The rows of a branch are rendered over several frames. That time is taken off their delay.
    return delay === undefined || recentExpand === null ? null : Math.max(0, expandedAt + delay - now());
  });
  if (animationDelay === null) return children;
  return <Animated.View style={{ ...FADE_IN, animationDelay }}>{children}</Animated.View>;
}
