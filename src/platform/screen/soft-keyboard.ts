import { KeyboardController } from 'react-native-keyboard-controller';

/**
 * Whether the keyboard isn't shown. Call this when a field has the focus. React Native's own API doesn't
 * report the keyboard of a field in a modal window.
 */
export const isSoftKeyboardMissing = (): boolean => !KeyboardController.isVisible();

/**
 * How many milliseconds to wait before focusing a new field: while a screen or a list still moves, a phone
 * doesn't open the keyboard.
 */
export const FOCUS_DELAY = 280;
