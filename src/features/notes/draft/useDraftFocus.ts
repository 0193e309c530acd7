import { useEffect, useRef } from 'react';
import type { TextInputInstance } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { after } from '@/platform/clock';

const FOCUS_MS = 280;
const CHECK_MS = 650;
const SETTLE_MS = 500;

/** Gives a new field the focus and sees to it that the keyboard comes up. While that goes on, a blur means nothing. */
export function useDraftFocus(takesFocus: boolean) {
  const field = useRef<TextInputInstance>(null);
  const isSettling = useRef(takesFocus);

  useEffect(() => {
    if (!takesFocus) return;
    let frame = 0;
    const focus = () => field.current?.focus();
    const check = () => {
      if (KeyboardController.isVisible()) return;
      if (!field.current?.isFocused()) return focus();
      field.current.blur();
      frame = requestAnimationFrame(focus);
    };
    const cancels = [
      after(FOCUS_MS, focus),
      after(CHECK_MS, check),
      after(CHECK_MS + SETTLE_MS, () => {
        isSettling.current = false;
      }),
    ];
    return () => {
      for (const cancel of cancels) cancel();
      cancelAnimationFrame(frame);
    };
  }, [takesFocus]);

  return { field, isSettling: () => isSettling.current };
}
