import type { RefObject } from 'react';

/** Does nothing: on a phone only a scroll by the finger itself ends its press. */
export function useRestingFinger(_list: RefObject<unknown>, _onScroll: (top: number) => void): void {}
