import { type ReactNode, useState } from 'react';
import Animated, { Easing, FadeInDown } from 'react-native-reanimated';
import { useTaskScreen } from '../TaskScreenContext';

const RISE = 8;

/** Fades a row in when it comes with a task that was just opened. A row that merely scrolls into view stands there. */
export function Reveal({ delay, children }: { delay?: number; children: ReactNode }) {
  const { screen } = useTaskScreen();
  const [entering] = useState(() =>
    delay === undefined || screen.get().recentExpand === null
      ? undefined
      : FadeInDown.duration(200)
          .delay(delay)
          .easing(Easing.out(Easing.cubic))
          .withInitialValues({ opacity: 0, transform: [{ translateY: RISE }] }),
  );
  return entering ? <Animated.View entering={entering}>{children}</Animated.View> : children;
}
