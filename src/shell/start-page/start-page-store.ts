import { userIdOf } from '@/data/identity';
import { createPreferenceStore } from '@/data/preferences/preference-store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { userKeyOf } from '../user-preferences/user-key';

export const START_PAGES = { HOME: 'home', ALL_NOTES: 'allNotes' } as const;
export type StartPage = (typeof START_PAGES)[keyof typeof START_PAGES];

const PREFIX = '@vemra/start-page:';

const isStartPage = (value: unknown): value is StartPage =>
  value === START_PAGES.HOME || value === START_PAGES.ALL_NOTES;

async function readPage(key: string): Promise<StartPage | null> {
  const stored = await keyValueStore.get(PREFIX + key);
  return isStartPage(stored) ? stored : null;
}

const writePage = (key: string, page: StartPage) => keyValueStore.set(PREFIX + key, page);

export const startPageStore = createPreferenceStore<StartPage | null>({
  userKeyOf,
  empty: null,
  read: async (userKey, user) => {
    const page = await readPage(userKey);
    const legacyUserKey = userIdOf(user).trim();
    if (page || !legacyUserKey || legacyUserKey === userKey) return page;
    // Older versions stored the choice under the user's id.
    const olderPage = await readPage(legacyUserKey);
    if (olderPage) await writePage(userKey, olderPage).catch(() => undefined);
    return olderPage;
  },
  write: async (userKey, page) => {
    if (page) await writePage(userKey, page);
  },
});

/** The page that the signed-in user's app opens with, or none when none is chosen. */
export const loadStartPage = (): Promise<StartPage | null> => startPageStore.load();

export async function setStartPage(page: StartPage): Promise<void> {
  if (isStartPage(page)) await startPageStore.change(() => page);
}
