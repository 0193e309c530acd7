import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { Dimensions, Keyboard, TextInput } from 'react-native';
import { after } from '@/platform/clock';
import type { RowListHandle } from '@/ui/row-list';

const SETTLE_MS = 120;
const ROOM = 96;

/** Undefined in browsers: they bring a field into view by themselves. */
const focusedField = () => TextInput.State.currentlyFocusedInput?.();

/** Keeps the list's focused field above the keyboard. Also returns the keyboard's height. */
export function useKeyboard(list: { current: RowListHandle | null }) {
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  const isFocused = useIsFocused();
  const [keyboard] = useState(() => {
    let height = 0;
    let cancel = () => {};
    /** The field of the list that had the focus last. A keyboard also comes up for those in sheets above the list. */
    let own = { field: undefined as ReturnType<typeof focusedField>, height: Number.POSITIVE_INFINITY };
    const show = (isWriting = false) => {
      if (height === 0 || own.field !== focusedField()) return;
      own.field?.measureInWindow((_x, y, _width, fieldHeight) => {
        const hidden = y + fieldHeight + ROOM - (Dimensions.get('window').height - height);
        const growth = fieldHeight - own.height;
        own.height = fieldHeight;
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
      listEvents: {
        onFocus() {
          own = { field: focusedField(), height: Number.POSITIVE_INFINITY };
        },
        onContentSizeChange: () => show(true),
      },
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

  const { keepFocusedInputVisible, listEvents } = keyboard;
  return { keyboardHeight, keepFocusedInputVisible, listEvents };
}
