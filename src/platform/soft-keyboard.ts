import { Keyboard } from 'react-native';

/** Whether a field with the focus waits for a keyboard that hasn't come up. */
export const isSoftKeyboardMissing = (): boolean => !Keyboard.isVisible();
