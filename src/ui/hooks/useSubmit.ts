import { useEffect, useReducer, useRef } from 'react';

/**
 * For whatever sends or saves a form. A busy phone hands in the last letters, the return key and a second tap at
 * once, and React renders only afterwards. So `submit` waits for that render: it knows all of them, and runs once.
 */
export function useSubmit(submit: () => unknown): () => void {
  const [asked, ask] = useReducer((times: number) => times + 1, 0);
  const answered = useRef(asked);
  useEffect(() => {
    if (answered.current === asked) return;
    answered.current = asked;
    void submit();
  });
  return ask;
}
