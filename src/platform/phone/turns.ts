import { useEffect, useInsertionEffect, useReducer, useRef } from 'react';

const waiting: (() => unknown)[] = [];
let render: (() => void) | null = null;
let isBusy = false;

/** Whether something is being handled, or what came of it isn't rendered yet. */
export const isHandling = () => isBusy;

function takeTurn() {
  const handle = waiting.shift();
  isBusy = !!handle && !!render;
  try {
    handle?.();
  } finally {
    if (isBusy) render?.();
  }
}

/**
 * A browser lets React render between two events. A busy phone hands in at once all that happened meanwhile: the last
 * letters, the return key, a second tap. So handlers wait here, each until all that came before it is rendered.
 */
export function Turns() {
  const [turn, next] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    render = next;
    return () => {
      // The phone may open the next window before it closes this one.
      if (render === next) render = null;
      while (waiting.length > 0) takeTurn();
      isBusy = false;
    };
  }, []);
  // Afterwards: the effects of the components around this one are still to come.
  useEffect(() => {
    if (turn > 0) queueMicrotask(takeTurn);
  }, [turn]);
  return null;
}

/**
 * Calls the handler in its turn, as it was rendered last. Without its component there is nothing left to call: the
 * second tap on a button that closes its window does nothing.
 */
export function useInTurn<E>(handler: ((event: E) => unknown) | null | undefined) {
  const latest = useRef(handler);
  useInsertionEffect(() => {
    latest.current = handler;
    return () => {
      latest.current = null;
    };
  });
  return (event: E): void => {
    if (!latest.current) return;
    waiting.push(() => latest.current?.(event));
    if (!render) takeTurn();
    else if (!isBusy) {
      isBusy = true;
      render();
    }
  };
}
