import { beginBehindText } from './caret';
import { nameDialogs } from './dialog-names';
import { followKeyboard } from './keyboard';
import { followMouse } from './mouse';
import { keepPhoneShape } from './phone-shape';

export function actAsPhone(): void {
  keepPhoneShape();
  followMouse();
  followKeyboard();
  beginBehindText();
  nameDialogs();
}

export { appLeft } from './phone-shape';
