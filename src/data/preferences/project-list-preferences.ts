import { keyValueStore } from '@/platform/storage/key-value-store';
import type { Id } from '../records';
import { readStoredValue } from '../stored-value';
import { lowerTurkish } from '../turkish';
import { createPreferenceStore } from './preference-store';

export type ProjectListPreferences = {
  /** The project that stands first in the project grids. */
  pinnedId: Id | null;
  /** An order made in an earlier version: read and kept, never added to. */
  manualOrder: string[];
};

const keyOf = (userKey: string) => `vemra:project-list-preferences:v2:${encodeURIComponent(userKey)}`;

const clean = (value: Partial<ProjectListPreferences>): ProjectListPreferences => ({
  pinnedId: value.pinnedId || null,
  manualOrder: Array.isArray(value.manualOrder) ? value.manualOrder : [],
});

const store = createPreferenceStore<ProjectListPreferences>({
  userKeyOf: (user) => lowerTurkish((user?.email ?? '').trim()),
  empty: clean({}),
  read: async (userKey) => clean(await readStoredValue<Partial<ProjectListPreferences>>(keyOf(userKey), {})),
  write: (userKey, preferences) =>
    keyValueStore
      .set(keyOf(userKey), JSON.stringify(preferences))
      .catch((error) => console.warn("Proje tercihleri cache'e yazılamadı:", error)),
});

/** The signed-in user's record, kept on this device. */
export const getProjectPreferences = (): Promise<ProjectListPreferences> => store.load();

/** Fields that are left out stay as they are stored. */
export const saveProjectPreferences = (preferences: Partial<ProjectListPreferences>): Promise<void> =>
  store.change((stored) => clean({ ...stored, ...preferences }));
