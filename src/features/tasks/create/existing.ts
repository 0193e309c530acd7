import { codeOf } from '@/data/connection/failure';
import type { LinkedOwner, LinkedResourceEntry, LinkedType } from '../rules/linked-entries';
import { linkedEntriesOf } from '../store/linked';
import type { TaskScreenValue } from '../TaskScreenContext';

/** Somebody else was first: an owner has one note and one checklist. */
export const isTaken = (error: unknown): boolean => codeOf(error) === 'LINKED_RESOURCE_LIMIT';

/** What stands in the place that was taken. */
export async function findExisting(
  context: TaskScreenValue,
  owner: LinkedOwner,
  wanted: LinkedType,
): Promise<LinkedResourceEntry | undefined> {
  await context.data.load();
  return linkedEntriesOf(context, owner).find(
    ({ type, item }) => type === wanted && !item._draft && !item._creating,
  );
}
