import { device, storingText } from '../device.node.ts';

export const keyValueStore = {
  get isQuick(): boolean {
    return device.storesTextsAtOnce;
  },
  get: (key: string): Promise<string | null> => storingText(() => device.keyValues.get(key) ?? null),
  set: (key: string, value: string): Promise<void> =>
    storingText(() => void device.keyValues.set(key, value)),
  delete: (...keys: string[]): Promise<void> =>
    storingText(() => {
      for (const key of keys) device.keyValues.delete(key);
    }),
  eraseDeleted: async (): Promise<void> => {},
  keys: (): Promise<string[]> => storingText(() => [...device.keyValues.keys()]),
  watchOthers: (_prefix: string, _listener: () => void): void => {},
};
