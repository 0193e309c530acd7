import { KeyboardController } from 'react-native-keyboard-controller';

/**
 * Whether the keyboard isn't shown. Call this when a field has the focus. React Native's own API doesn't
 * report the keyboard of a field in a modal window.
 */
export const isSoftKeyboardMissing = (): boolean => !KeyboardController.isVisible();

/** In milliseconds. While a screen or a list moves, a phone doesn't open the keyboard for a new field. */
export const FOCUS_DELAY = 280;
