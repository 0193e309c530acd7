import type { TextInputProps } from 'react-native';

type KeyEvent = { nativeEvent: { key: string; shiftKey?: boolean; isComposing?: boolean } } & {
  preventDefault: () => void;
  target: { blur?: () => void };
};

/** A browser can't submit a field of several lines without taking its focus, so this listens for the key. */
export const submitOnReturn = (submit: () => void, { keepsFocus = false } = {}): TextInputProps => ({
  returnKeyType: 'done',
  onKeyPress: (event: unknown) => {
    const { nativeEvent, preventDefault, target } = event as KeyEvent;
    if (nativeEvent.key !== 'Enter' || nativeEvent.shiftKey || nativeEvent.isComposing) return;
    preventDefault.call(event);
    submit();
    if (!keepsFocus) target.blur?.();
  },
});
