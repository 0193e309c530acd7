import { useEffect, useRef } from 'react';
import { after } from '@/platform/clock';

const WINDOW_MS = 250;

/** Tells single taps from double taps. Without `onDouble`, a single tap acts at once. */
export function useDoubleTap(onSingle?: () => void, onDouble?: () => void, window = WINDOW_MS): () => void {
  const stopWaiting = useRef<() => void>(null);
  useEffect(() => () => stopWaiting.current?.(), []);
  return () => {
    if (!onDouble) return onSingle?.();
    if (stopWaiting.current) {
      stopWaiting.current();
      stopWaiting.current = null;
      return onDouble();
    }
    stopWaiting.current = after(window, () => {
      stopWaiting.current = null;
      onSingle?.();
    });
  };
}
