import { useEffect, useEffectEvent, useRef } from 'react';
import type { TextInputInstance } from 'react-native';
import { after } from '@/platform/clock';
import { FOCUS_DELAY, raiseKeyboard } from '@/platform/screen/soft-keyboard';

const CHECK_MS = 650;
const SETTLE_MS = 500;
/** How long after a blur `onLeft` is called. */
const BLUR_MS = 150;

/**
 * Focuses a new field, and calls `onLeft` once the user has left it. A list that still moves may take the focus
 * away for a moment, so a blur in the first second counts only if the focus doesn't come back.
 */
export function useDraftFocus(takesFocus: boolean, onLeft: () => void) {
  const field = useRef<TextInputInstance>(null);
  const isSettling = useRef(takesFocus);
  const wasBlurred = useRef(false);
  // An effect event: `onLeft` changes with each letter, which would restart the effect below.
  const leave = useEffectEvent(onLeft);

  useEffect(() => {
    if (!takesFocus) return;
    const cancels = [
      after(FOCUS_DELAY, () => field.current?.focus()),
      after(CHECK_MS, () => raiseKeyboard(field.current)),
      after(CHECK_MS + SETTLE_MS, () => {
        isSettling.current = false;
        if (wasBlurred.current && !field.current?.isFocused()) leave();
      }),
    ];
    return () => {
      for (const cancel of cancels) cancel();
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
