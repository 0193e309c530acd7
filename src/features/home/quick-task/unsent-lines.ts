import { createPreferenceStore } from '@/data/preferences/preference-store';
import { readStoredValue } from '@/data/stored-value';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { userKeyOf } from '@/shell/user-preferences/user-key';

const PREFIX = '@vemra/quick-task-lines:v1:';

const isLine = (line: unknown): line is string => typeof line === 'string' && line !== '';

/** Typed lines that haven't become tasks. They stay on the device until they do, or are discarded. */
export const unsentLines = createPreferenceStore<readonly string[]>({
  userKeyOf,
  empty: [],
  read: async (userKey) => (await readStoredValue<unknown[]>(PREFIX + userKey, [])).filter(isLine),
  write: (userKey, lines) => keyValueStore.set(PREFIX + userKey, JSON.stringify(lines)),
});
