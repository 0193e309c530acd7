import * as SecureStore from 'expo-secure-store';

// The phone's store takes only letters, digits, ".", "-" and "_" in a key.
const safeKey = (key: string) => key.replace(/[^\w.-]/g, '_');

export const secureStore = {
  /** Others who use this device could read what is stored. */
  isOpen: false,
  get: (key: string): Promise<string | null> => SecureStore.getItemAsync(safeKey(key)),
  set: (key: string, value: string): Promise<void> => SecureStore.setItemAsync(safeKey(key), value),
  delete: (key: string): Promise<void> => SecureStore.deleteItemAsync(safeKey(key)),
};
