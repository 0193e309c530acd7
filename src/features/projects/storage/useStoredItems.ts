import { useState } from 'react';
import { type AppDataFilter, refreshStoredResources } from '@/data/app-data';
import { scopeKeyOf } from '@/data/app-data/scope';
import { canDeleteResource, canEditResource } from '@/data/permissions';
import { mayNeedPin } from '@/data/project-lock';
import { type ResourceItem, resourceKey } from '@/data/resource-item';
import { useListData, useSelection } from '@/shell/card-list';
import { useAppAlert, useGuardedAction, userErrorMessage } from '@/ui/feedback';
import { useProjectLock } from '@/ui/project-lock';
import { useWorkspace } from '@/ui/workspace';
import {
  archivedItems,
  type ContentFilter,
  ofType,
  openItems,
  placeOf,
  trashedItems,
} from './rules/stored-items';
import type { StoredTexts } from './texts';

export type Place = 'archive' | 'trash';

const READ = {
  archive: (filter: AppDataFilter) => refreshStoredResources('archive', filter),
  trash: (filter: AppDataFilter) => refreshStoredResources('trash', filter),
};

/** The items of the archive or the trash, with the selection there. A new `language` loads them again. */
export function useStoredItems(place: Place, { loadFailure }: StoredTexts, language = '') {
  const { apiFilter } = useWorkspace();
  const lock = useProjectLock();
  const showAlert = useAppAlert();
  const selection = useSelection();
  const [openMenuKey, setOpenMenuKey] = useState('');
  const [filter, setFilter] = useState<ContentFilter>('all');
  const bulk = useGuardedAction();

  const tidy = () => {
    selection.clear();
    setOpenMenuKey('');
  };
  const list = useListData({
    filter: apiFilter,
    read: READ[place],
    readFor: `${scopeKeyOf(apiFilter)} ${language}`,
    onArrive: tidy,
    onFailure: (error) => showAlert(loadFailure.title, userErrorMessage(error, loadFailure.message)),
  });

  const all = place === 'archive' ? archivedItems(list.data, list.archivedTasks) : trashedItems(list.data);
  const open = openItems(all, (id) => mayNeedPin(lock, id));
  const items = open.filter((item) => !list.away.has(resourceKey(item)));

  return {
    place,
    list,
    items,
    shown: ofType(items, filter),
    /** The projects from which something lies here, also while their PIN hides it. */
    projectIds: all.map(placeOf),
    isPartHidden: open.length < all.length,
    selection,
    bulk,
    openMenuKey,
    setOpenMenuKey,
    filter,
    showType: (type: ContentFilter) => {
      tidy();
      setFilter(type);
    },
    /** All selected items, whatever the filter shows. */
    selected: () => items.filter((item) => selection.get().has(resourceKey(item))),
    toggle: (item: ResourceItem) => {
      if (!canEditResource(item) || !canDeleteResource(item) || bulk.isBusyNow()) return;
      setOpenMenuKey('');
      selection.toggle(resourceKey(item));
    },
  };
}

export type StoredItems = ReturnType<typeof useStoredItems>;
