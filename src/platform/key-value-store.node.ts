import { device } from './device.node.ts';

export const keyValueStore = {
  get: async (key: string): Promise<string | null> => device.keyValues.get(key) ?? null,
  set: async (key: string, value: string): Promise<void> => void device.keyValues.set(key, value),
  delete: async (...keys: string[]): Promise<void> => {
    for (const key of keys) device.keyValues.delete(key);
  },
};
