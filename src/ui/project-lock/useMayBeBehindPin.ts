import { useSyncExternalStore } from 'react';
import { getAppDataCopies, knownProjectId, subscribeAppDataCache } from '@/data/app-data';
import { useIsBehindPin } from './useIsBehindPin';
import { useProjectLock } from './useProjectLock';

type Placed = Parameters<typeof knownProjectId>[0] & {
  /** False for what is known to lie outside projects. */
  hasProject?: boolean;
};

/** Like `useIsBehindPin`, for things that don't name their project. They are looked up by type and id. */
export function useMayBeBehindPin(): (placed: Placed) => boolean {
  const copies = useSyncExternalStore(subscribeAppDataCache, getAppDataCopies, getAppDataCopies);
  const { loaded, hasPin, lockedIds } = useProjectLock();
  const isBehindPin = useIsBehindPin();
  if (loaded && !(hasPin && lockedIds.size > 0)) return () => false;

  // Until the content of all locked projects is known, anything that has a project may lie in one of them.
  const knowsAll =
    loaded && [...lockedIds].every((id) => copies.some(({ tasksByProject }) => tasksByProject[id]));
  return ({ type, id, hasProject = true }) => {
    const projectId = knownProjectId({ type, id }, copies);
    return projectId === undefined ? !knowsAll && hasProject : isBehindPin({ projectId });
  };
}
