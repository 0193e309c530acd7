import { device, whileRunning } from '../device.node.ts';

export const secureStore = {
  get isOpen() {
    return !device.hasSecureStore;
  },
  get: (key: string): Promise<string | null> => whileRunning(() => device.secure.get(key) ?? null),
  set: (key: string, value: string): Promise<void> => whileRunning(() => void device.secure.set(key, value)),
  delete: (key: string): Promise<void> => whileRunning(() => void device.secure.delete(key)),
};
