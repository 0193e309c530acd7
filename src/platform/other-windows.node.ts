import { device } from './device.node.ts';

export const ownWindow: string = device.randomUuid();
export const isOpen = async (window: string): Promise<boolean> => device.isWindowOpen(window);
export const watchEnds = (listener: () => void): void => void device.windowEndListeners.add(listener);
