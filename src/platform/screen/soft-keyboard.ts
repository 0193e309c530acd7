import { Keyboard } from 'react-native';

/** Whether a field with the focus waits for a keyboard that hasn't come up. */
export const isSoftKeyboardMissing = (): boolean => !Keyboard.isVisible();

/** While a screen or a list moves, a phone wouldn't bring up the keyboard for a new field. */
export const FOCUS_DELAY = 280;
