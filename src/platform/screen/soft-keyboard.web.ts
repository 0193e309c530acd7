/** A browser brings up its keyboard by itself. */
export const isSoftKeyboardMissing = (): boolean => false;

/** No delay: whoever has a real keyboard types at once. */
export const FOCUS_DELAY = 0;
