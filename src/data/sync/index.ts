export {
  type ConflictResolution,
  type ConflictType,
  listOperations,
  type OfflineOperation,
} from '../offline';
export { classifyConflict, recordConflict } from './conflicts';
export { retryFailedSync, runSyncEngine, startSyncEngine } from './engine';
export { listConflicts, type SyncConflict } from './list-conflicts';
export { resolveConflict } from './resolve';
export { retryDecision } from './retry';
export { analyzeThreeWay } from './three-way';
