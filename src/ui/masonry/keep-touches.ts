import type { RefObject } from 'react';

/** Does nothing: on a phone the page doesn't scroll with a finger that drags a card. */
export function useKeepTouches(_element: RefObject<unknown>, _isDragging: () => boolean): void {}
