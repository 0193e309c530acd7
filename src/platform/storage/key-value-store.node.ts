import { device, whileRunning } from '../device.node.ts';

export const keyValueStore = {
  get: (key: string): Promise<string | null> => whileRunning(() => device.keyValues.get(key) ?? null),
  set: (key: string, value: string): Promise<void> =>
    whileRunning(() => void device.keyValues.set(key, value)),
  delete: (...keys: string[]): Promise<void> =>
    whileRunning(() => {
      for (const key of keys) device.keyValues.delete(key);
    }),
  eraseDeleted: async (): Promise<void> => {},
  keys: (): Promise<string[]> => whileRunning(() => [...device.keyValues.keys()]),
};
