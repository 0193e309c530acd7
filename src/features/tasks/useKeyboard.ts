import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { Dimensions, Keyboard, TextInput } from 'react-native';
import { after } from '@/platform/clock';
import type { RowListHandle } from '@/ui/row-list';

const SETTLE_MS = 120;
const ROOM = 96;

/** Keeps the focused field above the keyboard. Also returns the keyboard's height. */
export function useKeyboard(list: { current: RowListHandle | null }) {
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  const isFocused = useIsFocused();
  const [keyboard] = useState(() => {
    let height = 0;
    let cancel = () => {};
    let measured = { field: null as unknown, height: 0 };
    const show = (isWriting = false) => {
      // Always 0 in browsers, which have no `currentlyFocusedInput`.
      if (height === 0) return;
      const field = TextInput.State.currentlyFocusedInput();
      field?.measureInWindow((_x, y, _width, fieldHeight) => {
        const hidden = y + fieldHeight + ROOM - (Dimensions.get('window').height - height);
        const growth = measured.field === field ? fieldHeight - measured.height : 0;
        measured = { field, height: fieldHeight };
        if (hidden <= 0 || (isWriting && growth <= 0)) return;
        // Whoever writes in the middle of a long text sees that line, and not the end of the field.
        const isInside = isWriting && hidden - growth > ROOM;
        list.current?.scrollToOffset(list.current.scrollOffset() + (isInside ? growth : hidden));
      });
    };
    return {
      keepFocusedInputVisible(delay = 0) {
        cancel();
        cancel = after(delay, () => show());
      },
      followWriting: () => show(true),
      change(next: number) {
        height = next;
        setKeyboardHeight(next);
        if (next > 0) this.keepFocusedInputVisible(SETTLE_MS);
      },
      stop: () => cancel(),
    };
  });

  useEffect(() => {
    // Otherwise a field of the page above this one would scroll the list.
    if (!isFocused) return;
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => keyboard.change(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => keyboard.change(0)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
      keyboard.change(0);
      keyboard.stop();
    };
  }, [keyboard, isFocused]);

  const { keepFocusedInputVisible, followWriting } = keyboard;
  return { keyboardHeight, keepFocusedInputVisible, followWriting };
}
