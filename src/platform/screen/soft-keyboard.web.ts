/** A browser brings up its keyboard by itself. */
export const isSoftKeyboardMissing = (): boolean => false;

/** Somebody with a keyboard types at once. */
export const FOCUS_DELAY = 0;
