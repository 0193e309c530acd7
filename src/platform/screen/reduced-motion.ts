import { AccessibilityInfo } from 'react-native';

/** Reports now and at every change whether less motion is wanted. Returns a function that unsubscribes. */
export function watchReducedMotion(listener: (reduced: boolean) => void): () => void {
  let heard = false;
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (reduced) => {
    heard = true;
    listener(reduced);
  });
  AccessibilityInfo.isReduceMotionEnabled().then(
    (reduced) => !heard && listener(reduced),
    () => undefined,
  );
  return () => {
    heard = true;
    subscription.remove();
  };
}
