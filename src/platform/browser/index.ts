// Phone behaviour that a browser lacks: see `index.web.ts`. On a phone, there is nothing to do.

/** Gives the window a phone's shape, and makes mouse and keyboard work like a finger. */
export const actAsPhone = (): void => undefined;

/** The style of what answers all touches itself: a browser would else zoom with two fingers, or go back a page. */
export const ownTouches = {};

/** Whether a screen's file couldn't be loaded: after an update, the server no longer has those of an open page. */
export const lacksFile = (_error: unknown): boolean => false;

/** Loads the page with its newest files, unless the browser would then show that it can't be reached. */
export const loadPageAnew = async (): Promise<void> => undefined;

/** The distance from the window's left edge to the app. */
export const appLeft = (): number => 0;
