import { createPreferenceStore } from '@/data/preferences/preference-store';
import { readStoredValue } from '@/data/stored-value';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { userKeyOf } from '../user-preferences/user-key';
import {
  BOTTOM_BAR_SCREENS,
  type BottomBarPageKey,
  type BottomBarScreen,
  sanitizeBottomBarItems,
} from './pages';

/** Only the bars that the user has changed; a missing one shows its defaults. */
export type BottomBarPreferences = Partial<Record<BottomBarScreen, BottomBarPageKey[]>>;

const PREFIX = '@vemra/bottom-bar:v1:';

export const bottomBarStore = createPreferenceStore<BottomBarPreferences>({
  userKeyOf,
  empty: {},
  read: async (userKey) => {
    const stored = await readStoredValue<Record<string, unknown>>(PREFIX + userKey, {});
    const lists: BottomBarPreferences = {};
    for (const screen of Object.values(BOTTOM_BAR_SCREENS)) {
      const items = sanitizeBottomBarItems(screen, stored[screen]);
      if (items) lists[screen] = items;
    }
    return lists;
  },
  write: (userKey, lists) => keyValueStore.set(PREFIX + userKey, JSON.stringify(lists)),
});

export const loadBottomBarPreferences = (): Promise<BottomBarPreferences> => bottomBarStore.load();

export async function setBottomBarItems(screen: BottomBarScreen, items: BottomBarPageKey[]): Promise<void> {
  const usable = sanitizeBottomBarItems(screen, items);
  if (usable) await bottomBarStore.change((lists) => ({ ...lists, [screen]: usable }));
}

export const resetBottomBarItems = (screen: BottomBarScreen): Promise<void> =>
  bottomBarStore.change(({ [screen]: _, ...others }) => others);
