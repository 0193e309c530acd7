import { type RefObject, useEffect, useEffectEvent } from 'react';

/**
 * A browser scrolls by itself when rows above turn out higher than guessed, and any scroll event would end a
 * long press. So while a finger rests on the list, only `onScroll` gets these events. A finger that scrolls
 * no longer rests: the browser sends `pointercancel`.
 */
export function useRestingFinger(list: RefObject<unknown>, onScroll: (top: number) => void): void {
  const scrolled = useEffectEvent(onScroll);
  useEffect(() => {
    const node = list.current as HTMLElement | null;
    if (!node) return;
    const listening = new AbortController();
    const first = { capture: true, signal: listening.signal };
    let isResting = false;
    const track = (event: Event) => {
      isResting = event.type === 'pointerdown' && node.contains(event.target as Node);
    };
    const keepQuiet = (event: Event) => {
      if (!isResting || event.target !== node) return;
      event.stopPropagation();
      scrolled(node.scrollTop);
    };
    for (const type of ['pointerdown', 'pointerup', 'pointercancel'])
      window.addEventListener(type, track, first);
    window.addEventListener('scroll', keepQuiet, first);
    return () => listening.abort();
  }, [list]);
}
