import { useEffect, useEffectEvent } from 'react';
import { watchAppState } from '@/platform/app-state';

/** Saves what was typed when its place goes, and when the app is left: the phone may end it then. */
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
