import { BackHandler } from 'react-native';

/** Gives `handle` the phone's back presses, which then do nothing else; the answer ends that. */
export function captureBackButton(handle: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    handle();
    return true;
  });
  return () => subscription.remove();
}
