import { device, storingText } from '../device.node.ts';

export const secureStore = {
  get isOpen() {
    return !device.hasSecureStore;
  },
  get: (key: string): Promise<string | null> => storingText(() => device.secure.get(key) ?? null),
  set: (key: string, value: string): Promise<void> => storingText(() => void device.secure.set(key, value)),
  delete: (key: string): Promise<void> => storingText(() => void device.secure.delete(key)),
};
