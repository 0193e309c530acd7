import type { LayoutChangeEvent } from 'react-native';
import { Easing, type SharedValue, withSequence, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isMonthSwipe, swipeDirection } from './month-rules';
import { createSidewaysDrag } from './sideways-drag';

const OUT = { duration: 140, easing: Easing.out(Easing.quad) };
const IN = { duration: 160, easing: Easing.out(Easing.cubic) };
const BACK = { stiffness: 342, damping: 30.5, mass: 1 };

/** Changes the month by a sideways drag: the old month slides out, the new one comes in from the other side. */
export function createMonthSwipe(offset: SharedValue<number>, changeMonth: (direction: 1 | -1) => void) {
  let width = 0;
  let direction: 1 | -1 | 0 = 0;
  let isNewMonthAwaited = false;

  const rest = () => {
    direction = 0;
  };

  const slidOut = () => {
    if (direction === 0) return;
    isNewMonthAwaited = true;
    changeMonth(direction);
  };

  const springBack = () => offset.set(withSpring(0, BACK));

  const dragHandlers = createSidewaysDrag({
    claims: (dx, dy) => direction === 0 && isMonthSwipe(dx, dy),
    onMove: (dx) => offset.set(dx),
    onRelease: (dx, speed) => {
      direction = width > 0 ? swipeDirection(dx, speed) : 0;
      if (direction === 0) springBack();
      else offset.set(withTiming(-direction * width, OUT, () => scheduleOnRN(slidOut)));
    },
    onCancel: springBack,
  });

  return {
    handlers: {
      ...dragHandlers,
      onLayout: (event: LayoutChangeEvent) => {
        width = event.nativeEvent.layout.width;
      },
    },
    /** Called once the new month is drawn, so that the old one is never seen coming in. */
    monthShown() {
      if (!isNewMonthAwaited) return;
      isNewMonthAwaited = false;
      const start = withTiming(direction * width * 0.35, { duration: 0 });
      offset.set(
        withSequence(
          start,
          withTiming(0, IN, () => scheduleOnRN(rest)),
        ),
      );
    },
  };
}
