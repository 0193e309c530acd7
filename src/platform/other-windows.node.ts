import { device } from './device.node.ts';

export const ownWindow = 'window';
export const isOpen = async (_window: string): Promise<boolean> => device.isOtherWindowOpen;
export const watchEnds = (listener: () => void): void => void device.windowEndListeners.add(listener);
