import { isLocalId } from '@/data/offline';
import { type ConflictResolution, canBeCopied, type SyncConflict } from '@/data/sync';

export type Choice = { resolution: ConflictResolution; label: string };

/** The right to change the record is gone: sending the change again can only fail. */
const SHUT = ['permission_revoked', 'workspace_access_revoked'];

/** The record is gone, or one that it depends on. */
const GONE = ['deleted_on_server', 'dependency_conflict'];

type Settled = Pick<
  SyncConflict,
  'resource_type' | 'resource_id' | 'conflict_type' | 'safeMerge' | 'localData'
>;

/**
 * A record made on this device can be created elsewhere if its place is gone: a checklist by itself, a
 * subtask at the top of its project. A task can't if its project was made here too and then given up.
 */
const canMoveOn = ({ resource_type, resource_id, localData }: Settled): boolean =>
  isLocalId(resource_id) &&
  (resource_type === 'checklist' || (resource_type === 'task' && !isLocalId(localData.projectId)));

/** The ways out of a conflict. Giving up the local change is always one of them. */
export function choicesFor(conflict: Settled): Choice[] {
  const { conflict_type, safeMerge } = conflict;
  const canBeSent = GONE.includes(conflict_type) ? canMoveOn(conflict) : !SHUT.includes(conflict_type);
  const choices: (Choice | false)[] = [
    safeMerge !== null && { resolution: 'merge', label: 'Güvenli birleştir' },
    { resolution: 'server', label: 'Sunucu sürümü' },
    canBeSent && { resolution: 'local', label: 'Yerel sürüm' },
    canBeCopied(conflict) && { resolution: 'copy', label: 'Yerel kopyayı koru' },
  ];
  return choices.filter((choice) => choice !== false);
}
