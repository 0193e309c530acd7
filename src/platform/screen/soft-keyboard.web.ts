/** A browser brings up its keyboard by itself. */
export const raiseKeyboard = (_field: unknown): void => {};

/** No delay: whoever has a real keyboard types at once. */
export const FOCUS_DELAY = 0;
