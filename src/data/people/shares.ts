import { api } from '../api';
import { mapLimited } from '../concurrency/map-limited';
import { statusOf } from '../connection/failure';
import { canShareResource } from '../permissions';
import type { Id, ResourceType } from '../records';
import { type BulkItem, bulkAssignments, peopleOnAny } from './bulk-people';

/** Takes somebody's share away. One that is gone already needs no taking. */
export async function endShare(type: ResourceType, id: Id, personId: Id): Promise<void> {
  try {
    await api.removeResourceShare(type, id, personId);
  } catch (error) {
    if (statusOf(error) !== 404) throw error;
  }
}

/** Stores what became of the people of several items. Who was taken off them also loses their share in each. */
export async function assignToAll(items: readonly BulkItem[], chosen: readonly Id[]): Promise<void> {
  await api.bulkResources(bulkAssignments(items, chosen));
  const removed = peopleOnAny(items).filter((id) => !chosen.includes(id) && !id.includes('@'));
  const shares = items
    .filter(canShareResource)
    .flatMap((item) => removed.map((person) => ({ item, person })));
  await mapLimited(shares, ({ item, person }) => endShare(item.resourceType ?? 'project', item._id, person));
}
