import { useEffectEvent, useLayoutEffect } from 'react';
import { type AppDataFilter, hydrateAppDataCache, refreshAppData } from '@/data/app-data';
import { scopeKeyOf } from '@/data/app-data/scope';
import { noConnection } from '@/data/exchange';
import { getProjectPreferences, saveProjectPreferences } from '@/data/project-list-preferences';
import type { Id, Project } from '@/data/records';
import { isPinOf } from '@/data/resource-pins';
import { useAppLanguage, useTranslation } from '@/i18n';
import { useListData } from '@/shell/card-list';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { useListOrder } from '@/ui/list-order';
import { useLoad } from '@/ui/useLoad';
import { useWorkspace } from '@/ui/workspace';
import { newestProjects, placedProjects } from './rules/project-order';
import { DATA_TYPES, projectsIn, type Scope } from './rules/scopes';

/** Names a project in one of the three lists. */
export const placeKey = (scope: Scope, projectId: Id): string => `${scope}:${projectId}`;

const readAs = (scope: Scope) => async (filter: AppDataFilter, isForced: boolean) => {
  const stored = await hydrateAppDataCache(filter);
  const isEmpty = projectsIn(stored, scope).length === 0;
  const data = await refreshAppData({
    filter,
    dataType: DATA_TYPES[scope],
    force: isForced || isEmpty,
    priority: isEmpty ? 'high' : 'normal',
  });
  if (!data) throw noConnection();
  return { data };
};

/** The projects of one scope in their order, and the user's pin. */
export function useProjectList(scope: Scope) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { apiFilter } = useWorkspace();
  const showAlert = useAppAlert();
  const list = useListData({
    filter: apiFilter,
    read: readAs(scope),
    readFor: `${scopeKeyOf(apiFilter)} ${scope} ${language}`,
    onFailure: (error) => showAlert(t('home.errors.load'), userErrorMessage(error)),
  });
  const { pinnedId, togglePin } = usePin();

  const { placements, syncListOrder, moveCard } = useListOrder('projects', (error) =>
    showAlert(t('listOrder.saveFailed'), error),
  );
  // Before anything is painted: cards must not be seen changing places.
  const sync = useEffectEvent(syncListOrder);
  useLayoutEffect(() => sync(list.data), [list.data]);

  const present = projectsIn(list.data, scope).filter(({ _id }) => !list.away.has(placeKey(scope, _id)));
  const newest = newestProjects(present, pinnedId ?? null);
  const projects = scope === 'active' ? placedProjects(newest, placements, pinnedId ?? null) : newest;
  const ids = projects.map(({ _id }) => String(_id));
  return {
    ...list,
    isWaiting: pinnedId === undefined || (list.isLoading && projects.length === 0),
    /** Without the places that were made by hand. */
    newest,
    projects,
    pinnedId,
    togglePin,
    move: (moved: Project, target: Project) => void moveCard(ids, String(moved._id), String(target._id)),
  };
}

export type ProjectList = ReturnType<typeof useProjectList>;

async function readPin(): Promise<Id | null> {
  try {
    return (await getProjectPreferences()).pinnedId;
  } catch (error) {
    console.error(error);
    return null;
  }
}

/** Undefined until it is known. */
function usePin() {
  const { data: pinnedId, set: setPinnedId } = useLoad(readPin);

  const togglePin = async ({ _id }: Project) => {
    const next = isPinOf(pinnedId, _id) ? null : _id;
    setPinnedId(next);
    await saveProjectPreferences({ ...(await getProjectPreferences()), pinnedId: next });
  };
  return { pinnedId, togglePin };
}
