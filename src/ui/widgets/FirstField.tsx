import { useEffect, useRef } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { after } from '@/platform/clock';
import { isSoftKeyboardMissing } from '@/platform/screen/soft-keyboard';

const OPENING_MS = 350;

/**
 * The field that takes the focus as its window opens. A phone raises no keyboard for it: it had the focus before
 * the window had.
 */
export function FirstField(props: TextInputProps) {
  const field = useRef<TextInputInstance>(null);
  useEffect(
    () =>
      after(OPENING_MS, () => {
        if (!isSoftKeyboardMissing()) return;
        field.current?.blur();
        field.current?.focus();
      }),
    [],
  );
  return <TextInput {...props} ref={field} autoFocus />;
}
