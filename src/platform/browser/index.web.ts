import { after } from '../clock';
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

/** A server that hasn't begun to answer by then is silent. */
const LONGEST_WAIT_MS = 5000;

async function canReachPage(): Promise<boolean> {
  const connection = new AbortController();
  const stopLimit = after(LONGEST_WAIT_MS, () => connection.abort());
  const answer = await fetch(window.location.href, { signal: connection.signal }).catch(() => null);
  stopLimit();
  return !!answer?.ok;
}

export async function loadPageAnew(): Promise<boolean> {
  const canLoad = !!navigator.serviceWorker?.controller || (await canReachPage());
  if (canLoad) window.location.reload();
  return canLoad;
}

export { appLeft } from './phone-shape';
