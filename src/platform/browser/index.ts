// What a phone has by itself, and a browser has to be taught.

/** Gives the window a phone's shape, and mouse and keyboard a finger's ways. */
export const actAsPhone = (): void => undefined;

/** Where the app begins in the window. */
export const appLeft = (): number => 0;
