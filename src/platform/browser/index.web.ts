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

export const lacksFile = (error: unknown): boolean =>
  error instanceof Error && error.name === 'AsyncRequireError';

export async function loadPageAnew(): Promise<void> {
  const isKept = !!navigator.serviceWorker?.controller;
  const answer = isKept ? null : await fetch(window.location.href).catch(() => null);
  if (isKept || answer?.ok) window.location.reload();
}

export { appLeft } from './phone-shape';
