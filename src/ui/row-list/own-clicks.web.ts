import { type RefObject, useEffect } from 'react';

export const ROW = { dataSet: { row: '' } };

const rowOf = (event: Event) => (event.target as Element).closest('[data-row]');

/** Stops clicks on another row than the touched one: a long press may move rows under the resting finger. */
export function useOwnClicks(list: RefObject<unknown>): void {
  useEffect(() => {
    const node = list.current as HTMLElement | null;
    let touched: Element | null = null;
    const begin = (event: Event) => {
      touched = rowOf(event);
    };
    const check = (event: Event) => {
      if (touched && rowOf(event) !== touched) event.stopPropagation();
      touched = null;
    };
    node?.addEventListener('touchstart', begin, { capture: true, passive: true });
    node?.addEventListener('click', check, true);
    return () => {
      node?.removeEventListener('touchstart', begin, true);
      node?.removeEventListener('click', check, true);
    };
  }, [list]);
}
