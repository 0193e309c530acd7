import { useSyncExternalStore } from 'react';
import { getAppDataCopies, knownProjectId, subscribeAppDataCache } from '@/data/app-data';
import { useIsBehindPin } from './useIsBehindPin';
import { useProjectLock } from './useProjectLock';

type Placed = Parameters<typeof knownProjectId>[0] & {
  /** False for what is known to lie outside projects. */
  hasProject?: boolean;
};

/** Tells what must not be shown now, of things that don't say themselves in which project they lie. */
export function useMayBeBehindPin(): (placed: Placed) => boolean {
  const copies = useSyncExternalStore(subscribeAppDataCache, getAppDataCopies, getAppDataCopies);
  const { loaded, hasPin, lockedIds } = useProjectLock();
  const isBehindPin = useIsBehindPin();
  if (loaded && !(hasPin && lockedIds.size > 0)) return () => false;

  // Until it is known what lies in the locked projects, it may be anything that lies in one.
  const knowsAll =
    loaded && [...lockedIds].every((id) => copies.some(({ tasksByProject }) => tasksByProject[id]));
  return ({ type, id, hasProject = true }) => {
    const projectId = knownProjectId({ type, id }, copies);
    return projectId === undefined ? !knowsAll && hasProject : isBehindPin({ projectId });
  };
}
