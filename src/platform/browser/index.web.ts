import { beginBehindText } from './caret';
import { followKeyboard } from './keyboard';
import { followMouse } from './mouse';
import { keepPhoneShape } from './phone-shape';
import { followWheel } from './sideways';

export function actAsPhone(): void {
  keepPhoneShape();
  followMouse();
  followWheel();
  followKeyboard();
  beginBehindText();
}

export { appLeft } from './phone-shape';
