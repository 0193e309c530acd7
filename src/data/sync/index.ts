export {
  type ConflictResolution,
  type ConflictType,
  listOperations,
  type OfflineOperation,
} from '../offline';
export { classifyConflict, recordConflict } from './conflicts';
export { canBeCopied, copyName, hasLostRight, typedItems } from './copy-record';
export { retryFailedSync, runSyncEngine, startSyncEngine } from './engine';
export { listConflicts, listOpenConflicts, type SyncConflict } from './list-conflicts';
export { resolveConflict, subscribeChoices } from './resolve';
export { retryDecision } from './retry';
export { analyzeThreeWay } from './three-way';
