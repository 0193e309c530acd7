import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';
import { after } from '@/platform/clock';

/** Reports that the user has hidden the keyboard. There is no blur then: the field keeps the focus. */
export function useKeyboardPutAway(graceMs: number, onPutAway: () => void): void {
  const tell = useEffectEvent(onPutAway);
  useEffect(() => {
    let cancel = () => {};
    const hidden = Keyboard.addListener('keyboardDidHide', () => {
      cancel();
      // The keyboard comes back if the focus only moves from one field to another.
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
