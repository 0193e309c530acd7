// The phone of a test has no app switcher.
export const hideFromAppSwitcher = () => () => undefined;
