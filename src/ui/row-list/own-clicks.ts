import type { RefObject } from 'react';

/** Marks a row's element, which only browsers need. */
export const ROW = {};

/** Does nothing: on a phone a press always goes to what the finger came down on. */
export function useOwnClicks(_list: RefObject<unknown>): void {}
