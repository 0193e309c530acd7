import { codeOf } from '@/data/connection/failure';
import type { LinkedOwner, LinkedResourceEntry, LinkedType } from '../rules/linked-entries';
import { linkedEntriesOf } from '../store/linked';
import type { TaskScreenValue } from '../TaskScreenContext';

/** Whether somebody else was first: the project and each task can have only one note and one checklist. */
export const isTaken = (error: unknown): boolean => codeOf(error) === 'LINKED_RESOURCE_LIMIT';

/** The item that somebody else has created in the meantime. */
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
