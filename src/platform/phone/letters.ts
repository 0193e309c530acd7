import { useLayoutEffect, useRef, useState } from 'react';
import type { TextInputChangeEvent, TextInputProps } from 'react-native';
import { after } from '../clock';
import { isHandling, useInTurn } from './turns';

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
      // The phone shows nothing new before the app pauses, and a busy app goes on for a while.
      emptiedAt = Number.POSITIVE_INFINITY;
      after(0, () => {
        emptiedAt = performance.now();
      });
      typed = null;
    },
    takeOff(text: string, time: number) {
      const old = sent.find((old) => {
        if (!text.startsWith(old)) return false;
        if (typed === null) {
          const more = text.slice(old.length);
          // A busy phone reports several letters at once, all behind the old text.
          return time < emptiedAt ? more !== '' : time < emptiedAt + SHOWING_MS && goesOn.test(more);
        }
        // Meanwhile, the phone may have removed it: then the text goes on from what was typed. So does a text that was
        // reported before: "11", where "1" was sent, then typed, and typed again.
        const isMore = text !== old + typed && text.startsWith(old + typed);
        return isMore || !(text.startsWith(typed) || typed.startsWith(text));
      });
      sent = old ? [old] : [];
      typed = old ? text.slice(old.length) : null;
      return typed ?? text;
    },
  };
}

/**
 * Who writes a list, or a chat, types on while the app is still taking in the last text. These letters wait until that
 * is done, and meanwhile the field keeps what it holds. The phone empties a field only if the app knows its last
 * letter, so they may come with the old text in front of them.
 */
export function useLetters(props: TextInputProps): TextInputProps {
  const { value, onChange, onChangeText, onSubmitEditing } = props;
  const waiting = useRef(0);
  const [held, hold] = useState<string | null>(null);
  const [sent] = useState(createSent);
  /** The last text that the phone has reported; empty once the user has emptied the field. */
  const reported = useRef('');
  /** The last text that the app showed. */
  const shown = useRef('');
  useLayoutEffect(() => {
    if (value) {
      reported.current ||= value;
      shown.current = value;
    } else if (value === '' && reported.current) sent.set([reported.current, shown.current]);
  }, [value, sent]);
  const tell = (event: TextInputChangeEvent) => {
    const text = sent.takeOff(event.nativeEvent.text, event.timeStamp);
    reported.current = text && event.nativeEvent.text;
    onChange?.(event);
    onChangeText?.(text);
  };
  const tellInTurn = useInTurn((event: TextInputChangeEvent) => {
    waiting.current -= 1;
    if (waiting.current === 0) hold(null);
    tell(event);
  });
  return {
    value: held ?? value,
    onSubmitEditing: useInTurn(onSubmitEditing),
    onChange(event) {
      if (value === undefined || !isHandling()) return tell(event);
      waiting.current += 1;
      hold(event.nativeEvent.text);
      tellInTurn(event);
    },
  };
}
