export const keyValueStore = {
  /** Whether it can be written at each letter. */
  isQuick: true,
  get: async (key: string): Promise<string | null> => localStorage.getItem(key),
  set: async (key: string, value: string): Promise<void> => localStorage.setItem(key, value),
  delete: async (...keys: string[]): Promise<void> => {
    for (const key of keys) localStorage.removeItem(key);
  },
  eraseDeleted: async (): Promise<void> => {},
  keys: async (): Promise<string[]> => Object.keys(localStorage),
};
