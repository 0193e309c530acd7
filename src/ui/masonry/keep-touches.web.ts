import { type RefObject, useEffect } from 'react';

/** A browser would scroll the page with the finger that drags a card, unless each movement is refused. */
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
