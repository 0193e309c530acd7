// A browser has no secure store: this is plain browser storage.
const PREFIX = 'secure:';

export const secureStore = {
  isOpen: true,
  get: async (key: string): Promise<string | null> => localStorage.getItem(PREFIX + key),
  set: async (key: string, value: string): Promise<void> => localStorage.setItem(PREFIX + key, value),
  delete: async (key: string): Promise<void> => localStorage.removeItem(PREFIX + key),
};
