import { useLayoutEffect, useRef, useState } from 'react';
import type { TextInputChangeEvent, TextInputProps } from 'react-native';
import { useInTurn } from './turns';

/** How long a phone may take to show what the app has rendered. */
const SHOWING_MS = 250;

/** The event, without what the phone should have removed already. */
function useWithoutOldText({ value, onChange, onChangeText }: TextInputProps) {
  const heard = useRef(value);
  const rendered = useRef(value);
  /** What the phone may still have in front of new letters. */
  const left = useRef({ texts: [] as (string | undefined)[], until: 0 });
  useLayoutEffect(() => {
    // Not if the user has emptied the field: a keyboard may replace a word by taking it out first.
    const isSent = value === '' && heard.current !== '';
    const texts = isSent ? [heard.current, rendered.current] : left.current.texts;
    left.current = { texts, until: performance.now() + SHOWING_MS };
    rendered.current = value;
  }, [value]);
  return (event: TextInputChangeEvent) => {
    const { text, timeStamp = 0 } = event.nativeEvent as { text: string; timeStamp?: number };
    const { texts, until } = left.current;
    const old = timeStamp < until && texts.find((old) => old && old !== text && text.startsWith(old));
    // Until the app has rendered this letter, the phone can't have changed anything.
    left.current = old ? { texts, until: Number.POSITIVE_INFINITY } : { texts: [], until: 0 };
    heard.current = text;
    onChange?.(event);
    onChangeText?.(old ? text.slice(old.length) : text);
  };
}

/**
 * Who writes a list types the next item while the app is still adding the last one. The phone empties a field only if
 * the app knows its last letter. So the new letters come with the old text in front of them, which is cut off here.
 * They wait until the return key is handled, and meanwhile the field keeps what it holds.
 */
export function useLetters(props: TextInputProps): TextInputProps {
  const { value } = props;
  const waiting = useRef(0);
  const [held, hold] = useState<string | null>(null);
  const handled = () => {
    waiting.current -= 1;
    if (waiting.current === 0) hold(null);
  };
  const submit = useInTurn(props.onSubmitEditing);
  const afterSubmit = useInTurn(handled);
  const tell = useWithoutOldText(props);
  const tellInTurn = useInTurn((event: TextInputChangeEvent) => {
    handled();
    tell(event);
  });
  return {
    value: value === undefined ? value : (held ?? value),
    onSubmitEditing(event) {
      waiting.current += 1;
      submit(event);
      afterSubmit(event);
    },
    onChange(event) {
      if (value === undefined || waiting.current === 0) return tell(event);
      waiting.current += 1;
      hold(event.nativeEvent.text);
      tellInTurn(event);
    },
  };
}
