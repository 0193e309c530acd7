import { keyValueStore } from '@/platform/storage/key-value-store';
import { folded, userIdOf } from '../identity';
import { serverIdOf } from '../offline';
import type { Id } from '../records';
import { readStoredValue } from '../stored-value';
import { createPreferenceStore } from './preference-store';

/** The note and the checklist that stand first in their lists, on this device. */
export type ResourcePins = { note: Id | null; checklist: Id | null };

const NO_PINS: ResourcePins = { note: null, checklist: null };
const keyOf = (userKey: string) => `vemra:resource-pins:v1:${encodeURIComponent(userKey)}`;

const store = createPreferenceStore<ResourcePins>({
  userKeyOf: (user) => folded(userIdOf(user) || user?.email),
  empty: NO_PINS,
  read: async (userKey) => {
    const stored = await readStoredValue(keyOf(userKey), NO_PINS);
    return { note: stored.note || null, checklist: stored.checklist || null };
  },
  write: (userKey, pins) =>
    keyValueStore
      .set(keyOf(userKey), JSON.stringify(pins))
      .catch((error) => console.warn('İçerik sabitlemesi kaydedilemedi:', error)),
});

/** A pin may still have the local id of a record made offline. */
export const isPinOf = (pin: Id | null | undefined, id: Id): boolean =>
  !!pin && serverIdOf(String(pin)) === serverIdOf(String(id));

export const getResourcePins = (): Promise<ResourcePins> => store.load();

/** Pins one item of its kind in place of the previous one. A null id removes the pin. */
export async function saveResourcePin(kind: string, id: Id | null): Promise<void> {
  if (kind !== 'note' && kind !== 'checklist') return;
  await store.change((pins) => ({ ...pins, [kind]: id || null }));
}
