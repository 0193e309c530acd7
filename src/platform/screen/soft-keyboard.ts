import { KeyboardController } from 'react-native-keyboard-controller';

/**
 * Whether a field with the focus waits for a keyboard that hasn't come up. React Native itself doesn't know of
 * the keyboard of a field in a window.
 */
export const isSoftKeyboardMissing = (): boolean => !KeyboardController.isVisible();

/** While a screen or a list moves, a phone wouldn't bring up the keyboard for a new field. */
export const FOCUS_DELAY = 280;
