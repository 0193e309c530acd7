import { isLocalId, isTooLong } from '@/data/offline';
import { type ConflictResolution, canBeCopied, hasLostRight, type SyncConflict } from '@/data/sync';

export type Choice = { resolution: ConflictResolution; label: string };

/** The record is gone, or one that it depends on. */
const GONE = ['deleted_on_server', 'dependency_conflict'];

type Refused = Pick<
  SyncConflict,
  'resource_type' | 'resource_id' | 'conflict_type' | 'safeMerge' | 'baseData' | 'localData'
>;

/**
 * Whether sending the change again can succeed. A record made on this device can be created elsewhere if its
 * place is gone or shut: a project with all that is in it in the personal workspace, a checklist by itself, a
 * subtask at the top of its project. A task also needs a project that the server has and the user may change.
 */
function canBeSent(conflict: Refused): boolean {
  const { resource_type, resource_id, conflict_type, localData } = conflict;
  if (!hasLostRight(conflict) && !GONE.includes(conflict_type)) return true;
  if (!isLocalId(resource_id)) return false;
  if (resource_type === 'task') return !hasLostRight(conflict) && !isLocalId(localData.projectId);
  return resource_type === 'project' || resource_type === 'checklist';
}

/** The ways out of a conflict. Giving up the local change is always one of them. */
export function choicesFor(conflict: Refused): Choice[] {
  // The note can still be opened and shortened. A copy would be refused too.
  const isTooLongToCopy = canBeSent(conflict) && isTooLong(conflict.localData);
  const choices: (Choice | false)[] = [
    conflict.safeMerge !== null && { resolution: 'merge', label: 'Güvenli birleştir' },
    { resolution: 'server', label: 'Sunucu sürümü' },
    canBeSent(conflict) && { resolution: 'local', label: 'Yerel sürüm' },
    canBeCopied(conflict) && !isTooLongToCopy && { resolution: 'copy', label: 'Yerel kopyayı koru' },
  ];
  return choices.filter((choice) => choice !== false);
}
