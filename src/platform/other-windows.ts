/** Only a browser has other windows of the app. */
export const ownWindow = '';
export const isOpen = async (_window: string): Promise<boolean> => false;
export const watchEnds = (_listener: () => void): void => {};
