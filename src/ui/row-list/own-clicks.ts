import type { RefObject } from 'react';

/** Marks a row for browsers. */
export const ROW = {};

/** On a phone a press belongs to what the finger came down on. */
export function useOwnClicks(_list: RefObject<unknown>): void {}
