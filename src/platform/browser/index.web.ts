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

export async function loadPageAnew(): Promise<boolean> {
  const isKept = !!navigator.serviceWorker?.controller;
  const answer = isKept ? null : await fetch(window.location.href).catch(() => null);
  const canLoad = isKept || !!answer?.ok;
  if (canLoad) window.location.reload();
  return canLoad;
}

export { appLeft } from './phone-shape';
