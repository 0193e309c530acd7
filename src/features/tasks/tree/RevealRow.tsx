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

/** Fades a row in when it comes with a task that was just opened. A row that merely scrolls into view stands there. */
export function RevealRow({ delay, children }: { delay?: number; children: ReactNode }) {
  const { screen } = useTaskScreen();
  const [animationDelay] = useState(() => {
    const { recentExpand, expandedAt } = screen.get();
    // The rows of a branch are made over several frames, and have waited that long already.
    return delay === undefined || recentExpand === null ? null : Math.max(0, expandedAt + delay - now());
  });
  if (animationDelay === null) return children;
  return <Animated.View style={{ ...FADE_IN, animationDelay }}>{children}</Animated.View>;
}
