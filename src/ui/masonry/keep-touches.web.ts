import { type RefObject, useEffect } from 'react';

/** Cancels each `touchmove` of a drag: a browser would else scroll the page with the finger. */
export function useKeepTouches(element: RefObject<unknown>, isDragging: () => boolean): void {
  useEffect(() => {
    const node = element.current as HTMLElement | null;
    const refuse = (event: TouchEvent) => {
      if (isDragging() && event.cancelable) event.preventDefault();
    };
    node?.addEventListener('touchmove', refuse, { passive: false });
    return () => node?.removeEventListener('touchmove', refuse);
  }, [element, isDragging]);
}
