import { useEffect, useEffectEvent } from 'react';
import { watchAppState } from '@/platform/app-state';

/**
 * For typed text that must not be lost: calls `save` when the app goes to the background, where the phone may
 * end it, and on unmount. `isGone` is true on unmount.
 */
export function useOnLeaving(save: (isGone: boolean) => void): void {
  const leave = useEffectEvent(save);
  useEffect(() => {
    const stop = watchAppState((state) => {
      if (state === 'background') leave(false);
    });
    return () => {
      stop();
      leave(true);
    };
  }, []);
}
