import type { ConflictResolution, SyncConflict } from '@/data/sync';

export type Choice = { resolution: ConflictResolution; label: string };

/** The record, or the right to change it, is gone: sending the change again can only fail. */
const HOPELESS = [
  'permission_revoked',
  'workspace_access_revoked',
  'deleted_on_server',
  'dependency_conflict',
];

type Settled = Pick<SyncConflict, 'resource_type' | 'conflict_type' | 'safeMerge'>;

/** The ways out of a conflict. Giving up the local change is always one of them. */
export function choicesFor({ resource_type, conflict_type, safeMerge }: Settled): Choice[] {
  const choices: (Choice | false)[] = [
    safeMerge !== null && { resolution: 'merge', label: 'Güvenli birleştir' },
    { resolution: 'server', label: 'Sunucu sürümü' },
    !HOPELESS.includes(conflict_type) && { resolution: 'local', label: 'Yerel sürüm' },
    resource_type === 'note' && { resolution: 'copy', label: 'Yerel kopyayı koru' },
  ];
  return choices.filter((choice) => choice !== false);
}
