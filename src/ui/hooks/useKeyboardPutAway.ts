import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';
import { after } from '@/platform/clock';

/** Tells that the user has put the keyboard away. The field that was typed in keeps the focus then. */
export function useKeyboardPutAway(graceMs: number, onPutAway: () => void): void {
  const tell = useEffectEvent(onPutAway);
  useEffect(() => {
    let cancel = () => {};
    const hidden = Keyboard.addListener('keyboardDidHide', () => {
      cancel();
      // On the way from one field to another it comes back.
      cancel = after(graceMs, () => {
        if (!Keyboard.isVisible()) tell();
      });
    });
    return () => {
      hidden.remove();
      cancel();
    };
  }, [graceMs]);
}
