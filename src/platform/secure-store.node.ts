import { device } from './device.node.ts';

export const secureStore = {
  get: async (key: string): Promise<string | null> => device.secure.get(key) ?? null,
  set: async (key: string, value: string): Promise<void> => void device.secure.set(key, value),
  delete: async (key: string): Promise<void> => void device.secure.delete(key),
};
