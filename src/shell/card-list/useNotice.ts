import { useEffect, useRef, useState } from 'react';

const SHOWN_MS = 3500;

/** A text that disappears after a while. Each new text is shown for the full time. */
export function useNotice(): [text: string, show: (text: string) => void] {
  const [text, setText] = useState('');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const show = (next: string) => {
    clearTimeout(timer.current);
    setText(next);
    timer.current = setTimeout(() => setText(''), SHOWN_MS);
  };
  return [text, show];
}
