export {
  type ChecklistProgressRow,
  readChecklistProgress,
  writeChecklistProgress,
} from './checklist-progress';
export { getDatabase, serializeDatabaseRead, serializeDatabaseWrite } from './connection';
export { type Difference, differenceOf, newRecordsOf, withDifference } from './difference';
export { idOf, timestampOf } from './entity-rows';
export { hasUntoldDamage, markDamageTold, subscribeDamage } from './file';
export { isDatabaseLocked } from './locked';
export { DATABASE_VERSION } from './migrations';
export {
  addChange,
  beginChanges,
  type Etags,
  forgetChanges,
  readEtags,
  readSnapshotWithChanges,
  renewAge,
  storedScopes,
} from './snapshot-changes';
export {
  CACHE_VERSION,
  markSyncState,
  purgeUserCache,
  readSnapshot,
  storeRecords,
  storeSnapshotRow,
  writeLatestSnapshot,
  writeSnapshot,
} from './snapshots';
