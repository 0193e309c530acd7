import { announceChange, sentChange } from '../offline';
import { currentSession } from '../session';
import type { BulkResourceOperation, BulkResult } from './app-data';

/** How bulk actions change the stored copies. `assign` and `transfer` are missing: they need a new read. */
const CHANGES: Partial<Record<BulkResourceOperation['action'], string>> = {
  archive: 'archive',
  unarchive: 'unarchive',
  restore: 'restore',
  trash: 'trash',
  delete: 'delete',
  deleteForever: 'delete',
};

type Answer = { ok?: boolean; results?: BulkResult[] };

/** Applies the confirmed operations to the stored copies, so that lists are right without another read. */
export async function applyConfirmed(
  operations: readonly BulkResourceOperation[],
  answer: Answer,
): Promise<void> {
  const userId = await currentSession().userId();
  const done = new Set(answer.results?.filter(({ ok }) => ok).map(({ id }) => id));
  for (const { resourceType, id: resourceId, action } of operations) {
    const operationType = CHANGES[action];
    if (!operationType || !(answer.ok || done.has(resourceId))) continue;
    announceChange(userId, sentChange({ resourceType, resourceId, operationType }, '', {}), true);
  }
}
