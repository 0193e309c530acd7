import { BackHandler } from 'react-native';

/** Gives `handle` the phone's back presses, which then do nothing else. Returns a function that ends that. */
export function captureBackButton(handle: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    handle();
    return true;
  });
  return () => subscription.remove();
}

/** Closes the window that the user is in, as the back key does when nobody else takes it. */
export const leaveWindow = (): void => BackHandler.exitApp();
