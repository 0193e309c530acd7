import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { type Fields, recordOf } from '@/data/offline';
import type { Id, Reference } from '@/data/records';
import type { SyncConflict } from '@/data/sync';

type Located = Pick<SyncConflict, 'resource_type' | 'resource_id' | 'localData' | 'serverData' | 'baseData'>;

/** The project of the changed record: "" for none, null if it can't be found out any more. */
export function projectOfConflict(conflict: Located, data: AppData | null): Id | null {
  const { resource_type, resource_id, serverData, baseData, localData } = conflict;
  if (resource_type === 'project') return resource_id;
  const copies: (Fields | null)[] = [
    serverData,
    data && recordOf(data, resource_type, resource_id),
    baseData,
    localData,
  ];
  // A change contains `projectId` only if it sets it: a copy without this field doesn't mean "no project".
  const known = copies.find((copy) => copy?.projectId !== undefined);
  return known ? referenceId(known.projectId as Reference) : null;
}
