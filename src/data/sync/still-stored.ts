import { api, type StoredResources } from '../api';
import { isOffline } from '../connection/connectivity';
import { waitForPendingMutations } from '../http';
import { askForPass, hasWaitingChanges, ledgerOf, serverIdOf } from '../offline';
import type { Id, ResourceType } from '../records';
import { resourceKey } from '../resource-item';
import { currentSession } from '../session';

type Item = { _id: Id; resourceType?: ResourceType };

const TYPES = { projects: 'project', notes: 'note', checklists: 'checklist', tasks: 'task' } as const;

const keysOf = (stored: StoredResources): string[] =>
  Object.entries(TYPES).flatMap(([list, resourceType]) =>
    (stored[list as keyof typeof TYPES] ?? []).map(({ _id }) => resourceKey({ _id, resourceType })),
  );

/**
 * The items that can still be deleted for good: another device may have restored some since the list was
 * read. Tasks are deleted from the archive, everything else from the trash.
 */
export async function stillStored<T extends Item>(items: readonly T[]): Promise<T[]> {
  // Without a connection the deletion itself is refused.
  if (items.length === 0 || isOffline()) return [...items];
  await waitForPendingMutations();
  const userId = await currentSession().userId();
  // Moves to the trash or the archive may still be pending: the server must have them before it is asked.
  const isWaiting = ({ _id }: T) => hasWaitingChanges(ledgerOf(userId), [serverIdOf(_id)]);
  if (items.some(isWaiting)) await askForPass();
  const places = new Set(items.map(({ resourceType }) => (resourceType === 'task' ? 'archive' : 'trash')));
  const answers = await Promise.all(
    [...places].map((place) => api.getStoredResources(place, { access: 'all' })),
  );
  const present = new Set(answers.flatMap(keysOf));
  // If a change couldn't be sent, the deletion behind it fails too, and says so.
  return items.filter(
    (item) => isWaiting(item) || present.has(resourceKey({ ...item, _id: serverIdOf(item._id) })),
  );
}
