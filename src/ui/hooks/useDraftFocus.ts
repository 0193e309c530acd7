import { useEffect, useEffectEvent, useRef } from 'react';
import type { TextInputInstance } from 'react-native';
import { after } from '@/platform/clock';
import { FOCUS_DELAY, isSoftKeyboardMissing } from '@/platform/screen/soft-keyboard';

const CHECK_MS = 650;
const SETTLE_MS = 500;
/** How long after a blur `onLeft` is called. */
const BLUR_MS = 150;

/**
 * Focuses a new field, and calls `onLeft` once the user has left it. Some phones show the keyboard only after a
 * blur and another focus, so blurs in the first second don't count, unless the focus doesn't come back.
 */
export function useDraftFocus(takesFocus: boolean, onLeft: () => void) {
  const field = useRef<TextInputInstance>(null);
  const isSettling = useRef(takesFocus);
  const wasBlurred = useRef(false);
  // An effect event: `onLeft` changes with each letter, which would restart the effect below.
  const leave = useEffectEvent(onLeft);

  useEffect(() => {
    if (!takesFocus) return;
    let frame = 0;
    const focus = () => field.current?.focus();
    const check = () => {
      if (!isSoftKeyboardMissing()) return;
      if (!field.current?.isFocused()) return focus();
      field.current.blur();
      frame = requestAnimationFrame(focus);
    };
    const cancels = [
      after(FOCUS_DELAY, focus),
      after(CHECK_MS, check),
      after(CHECK_MS + SETTLE_MS, () => {
        isSettling.current = false;
        if (wasBlurred.current && !field.current?.isFocused()) leave();
      }),
    ];
    return () => {
      for (const cancel of cancels) cancel();
      cancelAnimationFrame(frame);
    };
  }, [takesFocus]);

  return {
    field,
    onBlur() {
      if (isSettling.current) wasBlurred.current = true;
      else after(BLUR_MS, onLeft);
    },
  };
}
