/** A browser brings up its keyboard by itself. */
export const isSoftKeyboardMissing = (): boolean => false;

/** Somebody with a keyboard types at once. */
export const FOCUS_DELAY = 0;

/** A menu that is closing keeps the focus to itself for a moment: whoever has lost it asks again. */
export const FOCUS_TIMES = [FOCUS_DELAY, 150, 300, 450];
