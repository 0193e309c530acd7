import type { TextInputInstance } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
// @ts-expect-error: it has no types.
import { Commands } from '../../../node_modules/react-native/Libraries/Components/TextInput/AndroidTextInputNativeComponent';

/**
 * How many milliseconds to wait before focusing a new field: while a screen or a list still moves, a phone
 * doesn't open the keyboard.
 */
export const FOCUS_DELAY = 280;

/**
 * Brings up the keyboard if it isn't shown yet. A field that has the focus keeps it: a blur would lose letters, and
 * look as if the user had left the field.
 */
export function raiseKeyboard(field: TextInputInstance | null): void {
  // React Native's own API doesn't report the keyboard of a field in a modal window.
  if (!field || KeyboardController.isVisible()) return;
  if (field.isFocused()) Commands.focus(field);
  else field.focus();
}
