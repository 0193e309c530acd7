/*
 * Sends a bulk action as one request and confirms to `departures` the keys of the cards that are
 * gone. After a failure it confirms just the reported successes and throws the error on, so that
 * the caller can show it.
 */
import { api, type BulkResourceOperation, type BulkResult } from '@/data/api';
import type { Id, ResourceType } from '@/data/records';
import { bulkOperations } from '@/data/resource-calls';
import { resourceKey } from '@/data/resource-item';
import { stillStored } from '@/data/sync/still-stored';
import type { Departures } from './departures';

type Item = { _id: Id; resourceType?: ResourceType };

/** Sends one request for all items. Those that the server accepts leave the list, even if others fail. */
export async function sendBulk(
  items: readonly Item[],
  action: BulkResourceOperation['action'],
  departures: Departures,
  keyOf: (item: Item) => string = resourceKey,
): Promise<void> {
  try {
    const present = action === 'deleteForever' ? await stillStored(items) : items;
    if (present.length > 0) await api.bulkResources(bulkOperations(present, action));
    // Takes `items`, not `present`: cards that `stillStored` dropped were not sent, but must leave
    // too.
    departures.confirm(items.map(keyOf));
  } catch (error) {
    // An error without `results` confirms no card.
    const { results = [] } = error as { results?: BulkResult[] };
    const done = results.filter(({ ok, id }) => ok && id);
    departures.confirm(done.map(({ id = '', resourceType }) => keyOf({ _id: id, resourceType })));
    throw error;
  }
}
