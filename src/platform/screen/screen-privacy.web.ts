// A browser can't keep a page out of screenshots or the app switcher.
export const hideFromAppSwitcher = () => () => undefined;
