import { useEffect, useEffectEvent } from 'react';
import { watchAppState } from '@/platform/app-state';

/**
 * Saves what was typed when the app goes to the background, where the phone may end it, and on unmount, when
 * `isGone` is true.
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
