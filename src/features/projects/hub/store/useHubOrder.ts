import { useIsFocused } from 'expo-router';
import type { AppData } from '@/data/app-data';
import { madeOnce } from '@/data/made-once';
import {
  getProjectPreferences,
  type ProjectListPreferences,
  saveProjectPreferences,
} from '@/data/preferences/project-list-preferences';
import { getResourcePins, type ResourcePins, saveResourcePin } from '@/data/preferences/resource-pins';
import type { ResourceItem } from '@/data/resource-item';
import { usePlacements } from '@/shell/card-list';
import { useLoad } from '@/ui/hooks/useLoad';
import { type HubOrder, isPinned } from '../rules/views';

type OwnOrder = Omit<HubOrder, 'placements'>;

/** The same object as long as nothing has changed: a new one renders every card. */
const ownOrder = madeOnce(
  ({ pinnedId, manualOrder }: ProjectListPreferences, pins: ResourcePins): OwnOrder => ({
    pinned: { ...pins, project: pinnedId },
    manualOrder,
  }),
);

const readOwnOrder = async () =>
  ownOrder(...(await Promise.all([getProjectPreferences(), getResourcePins()])));

/**
 * The user's pins and order. They are read whenever the page comes into view, since another page of the hub
 * may have changed them. `order` is null until they are known.
 */
export function useHubOrder(data: AppData | null) {
  const { data: own, set: setOwn } = useLoad(readOwnOrder, { when: useIsFocused() });
  const { placements, moveAmong } = usePlacements('allNotes', data);

  /** Pins an item, or unpins it. There is one pin for each type: the previous item loses it. */
  function togglePin(item: ResourceItem): void {
    const { resourceType, _id } = item;
    if (resourceType === 'task' || !own) return;
    const id = isPinned(item, own) ? null : _id;
    setOwn({ ...own, pinned: { ...own.pinned, [resourceType]: id } });
    if (resourceType !== 'project') void saveResourcePin(resourceType, id);
    else void saveProjectPreferences({ pinnedId: id });
  }

  return { order: own ? { ...own, placements } : null, moveAmong, togglePin };
}
