// @ts-expect-error: it has no types.
import Gestures from 'react-native-gesture-handler/lib/module/RNGestureHandlerModule.web';

/**
 * Keeps a `GestureDetector`'s `touchAction`, which lets fingers scroll the page from there. The library forgets
 * it with each update of the gesture, and the browser then leaves every movement to the gesture.
 */
export function keepTouchAction(): void {
  const { setGestureHandlerConfig } = Gestures;
  Gestures.setGestureHandlerConfig = (tag: number, config: object) => {
    const { touchAction } = Gestures.getGestureHandlerNode(tag);
    setGestureHandlerConfig(tag, { touchAction, ...config });
  };
}
