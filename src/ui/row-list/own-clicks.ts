import type { RefObject } from 'react';

/** Props for each row. Only the browser's `useOwnClicks` needs any, to find the row of a click. */
export const ROW = {};

/** Does nothing: on a phone a press always goes to what the finger came down on. */
export function useOwnClicks(_list: RefObject<unknown>): void {}
