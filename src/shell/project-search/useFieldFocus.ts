import { useEffect, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { after } from '@/platform/clock';
import { raiseKeyboard } from '@/platform/screen/soft-keyboard';

const RETRIES = [80, 220, 450];

/** Focuses the field once its window is open, and again if the keyboard stays down, as on some phones. */
export function useFieldFocus(visible: boolean) {
  const field = useRef<TextInputInstance>(null);
  const [isShown, setShown] = useState(false);
  if (!visible && isShown) setShown(false);

  useEffect(() => {
    if (!isShown) return;
    field.current?.focus();
    const cancels = RETRIES.map((delay) => after(delay, () => raiseKeyboard(field.current)));
    return () => {
      for (const cancel of cancels) cancel();
    };
  }, [isShown]);
  return { field, onShow: () => setShown(true) };
}
