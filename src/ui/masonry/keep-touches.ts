import type { RefObject } from 'react';

/** On a phone the gesture that takes a touch keeps it. */
export function useKeepTouches(_element: RefObject<unknown>, _isDragging: () => boolean): void {}
