import { allowScreenCaptureAsync, preventScreenCaptureAsync } from 'expo-screen-capture';

let count = 0;

/** Keeps what is on the screen out of the app switcher and of screenshots. Returns a function that ends it. */
export function hideFromAppSwitcher(): () => void {
  count += 1;
  const key = `private-${count}`;
  preventScreenCaptureAsync(key).catch(() => undefined);
  return () => void allowScreenCaptureAsync(key).catch(() => undefined);
}
