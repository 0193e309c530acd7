// A browser's back button moves through its history and can't be captured.
export const captureBackButton = (_handle: () => void) => () => undefined;

export const leaveWindow = (): void => undefined;
