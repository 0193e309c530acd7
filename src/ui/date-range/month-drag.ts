import { PanResponder } from 'react-native';
import { monthAfterDrag } from './range';

const isSideways = (dx: number, dy: number) => Math.abs(dx) > 12 && Math.abs(dx) > Math.abs(dy);

/** Changes the month by a sideways drag; every other touch is left to the calendar. */
export function createMonthDrag(changeMonth: (by: 1 | -1) => void) {
  // The responder counts anew from where it takes the drag over.
  let before = 0;
  return PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => {
      before = dx;
      return isSideways(dx, dy);
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: (_event, { dx }) => {
      const by = monthAfterDrag(before + dx);
      if (by !== 0) changeMonth(by);
    },
  }).panHandlers;
}
