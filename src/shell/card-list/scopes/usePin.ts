/*
 * Loads the pinned id of one list and lets a card toggle it. Projects keep theirs in their list
 * preferences, the other types in the resource pins, so reading and saving both branch on the
 * type. A toggle changes the loaded value first and doesn't wait for the write.
 */
import { useIsFocused } from 'expo-router';
import { getProjectPreferences, saveProjectPreferences } from '@/data/preferences/project-list-preferences';
import { getResourcePins, isPinOf, saveResourcePin } from '@/data/preferences/resource-pins';
import type { Id } from '@/data/records';
import { useLoad } from '@/ui/hooks/useLoad';
import type { ListedType } from './scopes';

async function readPin(type: ListedType): Promise<Id | null> {
  try {
    return type === 'project' ? (await getProjectPreferences()).pinnedId : (await getResourcePins())[type];
  } catch (error) {
    console.error(error);
    // Null counts as "no pin". Undefined would keep `useScopedList` waiting.
    return null;
  }
}

async function savePin(type: ListedType, pinnedId: Id | null): Promise<void> {
  if (type !== 'project') return saveResourcePin(type, pinnedId);
  await saveProjectPreferences({ pinnedId });
}

/** The record that the user has pinned to the top of its list, on this device. Undefined until it is known. */
export function usePin(type: ListedType) {
  const { data: pinnedId, set } = useLoad(() => readPin(type), { when: useIsFocused() });
  return {
    pinnedId,
    togglePin: ({ _id }: { _id: Id }) => {
      // With `a` pinned, toggling `b` replaces it and toggling `a` gives null.
      const next = isPinOf(pinnedId, _id) ? null : _id;
      set(next);
      void savePin(type, next);
    },
  };
}
