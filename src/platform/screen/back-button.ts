import { BackHandler } from 'react-native';

/** Calls `handle` in place of the phone's usual reaction to a back press. Returns a function to end this. */
export function captureBackButton(handle: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    handle();
    return true;
  });
  return () => subscription.remove();
}
