export { readChecklistProgress, type StoredProgress, writeChecklistProgress } from './checklist-progress';
export { getDatabase, serializeDatabaseRead, serializeDatabaseWrite } from './connection';
export { idOf, timestampOf } from './entity-rows';
export { hasUntoldDamage, markDamageTold, subscribeDamage } from './file';
export { isLockFailure } from './locked';
export { DATABASE_VERSION } from './migrations';
export {
  CACHE_VERSION,
  markSyncState,
  purgeUserCache,
  readSnapshot,
  rewriteSnapshots,
  writeLatestSnapshot,
  writeSnapshot,
} from './snapshots';
