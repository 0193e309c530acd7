import { COPIES } from './copies';

const isCopy = (name: string) => Object.values(COPIES).some((start) => name.startsWith(start));

/** A browser has room for a few million letters here. */
function store(key: string, value: string): void {
  try {
    localStorage.setItem(key, value);
  } catch {
    const copies = Object.keys(localStorage).filter(isCopy);
    for (const name of copies) localStorage.removeItem(name);
    localStorage.setItem(key, value);
  }
}

export const keyValueStore = {
  /** Whether it can be written at each letter. */
  isQuick: true,
  get: async (key: string): Promise<string | null> => localStorage.getItem(key),
  set: async (key: string, value: string): Promise<void> => store(key, value),
  delete: async (...keys: string[]): Promise<void> => {
    for (const key of keys) localStorage.removeItem(key);
  },
  eraseDeleted: async (): Promise<void> => {},
  keys: async (): Promise<string[]> => Object.keys(localStorage),
  /** Calls back when another tab has changed a value whose key starts like this. */
  watchOthers: (prefix: string, listener: () => void): void =>
    addEventListener('storage', ({ key }) => {
      if (key?.startsWith(prefix)) listener();
    }),
};
