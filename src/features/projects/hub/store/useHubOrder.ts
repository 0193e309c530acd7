import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { AppData } from '@/data/app-data';
import { getProjectPreferences, saveProjectPreferences } from '@/data/project-list-preferences';
import type { ResourceItem } from '@/data/resource-item';
import { getResourcePins, saveResourcePin } from '@/data/resource-pins';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useListOrder } from '@/ui/list-order';
import { type HubOrder, isPinned } from '../rules/views';

/** The user's pins and order, read once when the hub opens. There is no order until then. */
export function useHubOrder(data: AppData | null) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const [own, setOwn] = useState<Omit<HubOrder, 'placements'> | null>(null);
  const { placements, syncListOrder, moveCard } = useListOrder('allNotes', (error) =>
    showAlert(t('listOrder.saveFailed'), error),
  );

  useEffect(() => {
    let isOpen = true;
    void Promise.all([getProjectPreferences(), getResourcePins()]).then(
      ([{ pinnedId, manualOrder }, pins]) => {
        if (isOpen) setOwn({ pinned: { ...pins, project: pinnedId }, manualOrder });
      },
    );
    return () => {
      isOpen = false;
    };
  }, []);

  // Before anything is painted: cards must not be seen changing places.
  const sync = useEffectEvent(syncListOrder);
  useLayoutEffect(() => sync(data), [data]);

  /** Pins an item in place of the one of its kind before, or takes its pin off. */
  function togglePin(item: ResourceItem): void {
    const { resourceType, _id } = item;
    if (resourceType === 'task' || !own) return;
    const id = isPinned(item, own) ? null : _id;
    setOwn({ ...own, pinned: { ...own.pinned, [resourceType]: id } });
    if (resourceType !== 'project') void saveResourcePin(resourceType, id);
    else void saveProjectPreferences({ pinnedId: id, manualOrder: own.manualOrder });
  }

  return { order: own && { ...own, placements }, moveCard, togglePin };
}
