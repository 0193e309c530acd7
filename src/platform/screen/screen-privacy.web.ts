// A browser doesn't let a page decide who may look at it.
export const hideFromAppSwitcher = () => () => undefined;
