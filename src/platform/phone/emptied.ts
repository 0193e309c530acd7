import { useLayoutEffect, useRef } from 'react';
import type { TextInputChangeEvent, TextInputProps } from 'react-native';

/** How long a phone may take to show what the app has rendered. */
const SHOWING_MS = 250;

/**
 * Who writes a list types the next item while the app is still adding the last one. The phone then leaves the field
 * as it is: it lets the app empty it only if the app knows the last letter. So the new letters come with the old text
 * in front of them, which is cut off here.
 */
export function useEmptied({ value, onChange, onChangeText }: TextInputProps) {
  const onPhone = useRef('');
  const rendered = useRef(value);
  /** What the phone may still have in front of new letters. */
  const left = useRef({ texts: [] as (string | undefined)[], until: 0 });
  useLayoutEffect(() => {
    const texts = value === '' ? [onPhone.current, rendered.current] : left.current.texts;
    if (texts.length > 0) left.current = { texts, until: performance.now() + SHOWING_MS };
    rendered.current = value;
  }, [value]);
  return (event: TextInputChangeEvent) => {
    const { text, timeStamp = 0 } = event.nativeEvent as { text: string; timeStamp?: number };
    const { texts, until } = left.current;
    const old = timeStamp < until && texts.find((old) => old && old !== text && text.startsWith(old));
    if (!old) left.current = { texts: [], until: 0 };
    onPhone.current = text;
    onChange?.(event);
    onChangeText?.(old ? text.slice(old.length) : text);
  };
}
