import { api } from '../api';
import { mapLimited } from '../concurrency/map-limited';
import { statusOf } from '../connection/failure';
import { canShareResource } from '../permissions';
import type { Id, ResourceType } from '../records';
import { type BulkItem, bulkAssignments, peopleOnAny } from './bulk-people';

/** Ends somebody's share. It is no error if the share is already gone. */
export async function endShare(type: ResourceType, id: Id, personId: Id): Promise<void> {
  try {
    await api.removeResourceShare(type, id, personId);
  } catch (error) {
    if (statusOf(error) !== 404) throw error;
  }
}

/** Saves the chosen people of several items. Whoever was deselected also loses their share in each. */
export async function assignToAll(items: readonly BulkItem[], chosen: readonly Id[]): Promise<void> {
  await api.bulkResources(bulkAssignments(items, chosen));
  const removed = peopleOnAny(items).filter((id) => !chosen.includes(id) && !id.includes('@'));
  const shares = items
    .filter(canShareResource)
    .flatMap((item) => removed.map((person) => ({ item, person })));
  await mapLimited(shares, ({ item, person }) => endShare(item.resourceType ?? 'project', item._id, person));
}
