import { beginBehindText } from './caret';
import { followKeyboard } from './keyboard';
import { followMouse } from './mouse';
import { keepPhoneShape } from './phone-shape';
import { followWheel } from './sideways';
import { keepTouchAction } from './touch-action';

export function actAsPhone(): void {
  keepPhoneShape();
  followMouse();
  followWheel();
  followKeyboard();
  beginBehindText();
  keepTouchAction();
}

export const ownTouches = { touchAction: 'none' };

export { appLeft } from './phone-shape';
