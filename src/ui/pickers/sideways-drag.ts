import { PanResponder } from 'react-native';

type Drag = {
  /** Whether a touch that has moved by (dx, dy) counts as this drag. */
  claims: (dx: number, dy: number) => boolean;
  onMove?: (dx: number) => void;
  onRelease: (dx: number, speed: number) => void;
  onCancel?: () => void;
};

/** Handlers for a sideways drag on a calendar. The drag doesn't press the days and arrows that it crosses. */
export function createSidewaysDrag({ claims, onMove, onRelease, onCancel }: Drag) {
  // Measured from where the finger came down: the responder measures from where it takes the touch over, and
  // a browser may add a late move of the previous touch.
  let startX = 0;
  return PanResponder.create({
    onStartShouldSetPanResponderCapture: ({ nativeEvent }) => {
      startX = nativeEvent.pageX;
      return false;
    },
    onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => claims(dx, dy),
    onPanResponderTerminationRequest: () => false,
    onPanResponderMove: ({ nativeEvent }) => onMove?.(nativeEvent.pageX - startX),
    onPanResponderRelease: ({ nativeEvent }, { vx }) => onRelease(nativeEvent.pageX - startX, vx),
    onPanResponderTerminate: onCancel,
  }).panHandlers;
}
