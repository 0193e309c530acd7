import { useRef, useState } from 'react';
import type { TextInputChangeEvent, TextInputProps, TextInputSubmitEditingEvent } from 'react-native';
import { useInTurn } from './turns';

/** How long a phone may take to show what the app has rendered. */
const SHOWING_MS = 100;

/** After a text that is still there comes one letter, or a space and a word. "Eggplant" at once isn't "Egg" and more. */
const goesOn = /^(\S$| \S)/u;

/** Knows the text that was sent last, and takes it off the next one. In doubt, it leaves everything as it is. */
function createSent() {
  /** The phone may still show any of these. */
  let sent: string[] = [];
  let emptiedAt = 0;
  /** What was typed since, once it is certain that the sent text stands in front of it. */
  let typed: string | null = null;
  return {
    set(texts: string[]) {
      sent = texts.filter(Boolean);
      emptiedAt = performance.now();
      typed = null;
    },
    takeOff(text: string, time: number) {
      const old = sent.find((old) => {
        if (!text.startsWith(old)) return false;
        if (typed === null) return time < emptiedAt + SHOWING_MS && goesOn.test(text.slice(old.length));
        // Meanwhile, the phone may have removed it: then the text goes on from what was typed.
        return text.startsWith(old + typed) || !(text.startsWith(typed) || typed.startsWith(text));
      });
      sent = old ? [old] : [];
      typed = old ? text.slice(old.length) : null;
      return typed ?? text;
    },
  };
}

/**
 * Who writes a list types the next item while the app is still adding the last one. These letters wait until the return
 * key is handled, and meanwhile the field keeps what it holds. The phone empties a field only if the app knows its last
 * letter, so they may come with the sent text in front of them.
 */
export function useLetters(props: TextInputProps): TextInputProps {
  const { value, onChange, onChangeText, onSubmitEditing } = props;
  const waiting = useRef(0);
  const [held, hold] = useState<string | null>(null);
  const [sent] = useState(createSent);
  const handled = () => {
    waiting.current -= 1;
    if (waiting.current === 0) hold(null);
  };
  const tell = (event: TextInputChangeEvent) => {
    const text = sent.takeOff(event.nativeEvent.text, event.timeStamp);
    onChange?.(event);
    onChangeText?.(text);
  };
  const tellInTurn = useInTurn((event: TextInputChangeEvent) => {
    handled();
    tell(event);
  });
  const submitted = useRef('');
  const submit = useInTurn((event: TextInputSubmitEditingEvent) => {
    submitted.current = value ?? '';
    onSubmitEditing?.(event);
  });
  const afterSubmit = useInTurn((event: TextInputSubmitEditingEvent) => {
    handled();
    sent.set(value === '' ? [event.nativeEvent.text, submitted.current] : []);
  });
  return {
    value: held ?? value,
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
