import { isLocalId, serverIdOf } from '../offline';
import type { Id } from '../records';

const localIds = new Set<Id>();

/** A record made offline stays cached under its local id after the server has given it another. */
export function cacheKey(id: Id): string {
  const wanted = serverIdOf(String(id));
  for (const localId of localIds) if (serverIdOf(localId) === wanted) return localId;
  if (isLocalId(wanted)) localIds.add(wanted);
  return wanted;
}

export const forgetCacheKeys = (): void => localIds.clear();
