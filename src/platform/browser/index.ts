// Phone behaviour that a browser lacks: see `index.web.ts`. On a phone, there is nothing to do.

/** Gives the window a phone's shape, and makes mouse and keyboard work like a finger. */
export const actAsPhone = (): void => undefined;

/** The style of what answers all touches itself: a browser would else zoom with two fingers, or go back a page. */
export const ownTouches = {};

/**
 * Loads the page with the newest files: after an update, the server no longer has those of an open page. False if
 * nothing is loaded, as where the browser would only say that it can't reach the page.
 */
export const loadPageAnew = async (): Promise<boolean> => false;

/** The distance from the window's left edge to the app. */
export const appLeft = (): number => 0;
