import { keyValueStore } from './key-value-store';

// A browser has no secure store: this is plain browser storage.
const PREFIX = 'secure:';

export const secureStore = {
  isOpen: true,
  get: (key: string): Promise<string | null> => keyValueStore.get(PREFIX + key),
  set: (key: string, value: string): Promise<void> => keyValueStore.set(PREFIX + key, value),
  delete: (key: string): Promise<void> => keyValueStore.delete(PREFIX + key),
};
