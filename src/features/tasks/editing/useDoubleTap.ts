import { useEffect, useState } from 'react';
import { after } from '@/platform/clock';

const WINDOW_MS = 250;

/** Tells one tap from two. Where two mean nothing, one acts at once. */
export function useDoubleTap(onSingle?: () => void, onDouble?: () => void, window = WINDOW_MS): () => void {
  const [pending] = useState<{ stop: (() => void) | null }>(() => ({ stop: null }));
  useEffect(() => () => pending.stop?.(), [pending]);
  return () => {
    if (!onDouble) return onSingle?.();
    if (pending.stop) {
      pending.stop();
      pending.stop = null;
      return onDouble();
    }
    pending.stop = after(window, () => {
      pending.stop = null;
      onSingle?.();
    });
  };
}
