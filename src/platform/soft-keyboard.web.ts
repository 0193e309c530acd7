/** A browser brings up its keyboard by itself. */
export const isSoftKeyboardMissing = (): boolean => false;
