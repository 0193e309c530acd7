export { acceptAnswer, applyAnswer, applyBulk, NamelessRecord } from './accept';
export { applyChange, arraysFor, belongsToScope, type RecordChange, recordOf } from './copies/apply-change';
export { applyToAnswer, isContentRead, isListRead, withoutOutdated } from './copies/apply-to-answer';
export { NEEDS_APPROVAL } from './copies/approval-mark';
export {
  applyFields,
  applyShown,
  changeItems,
  onlySaved,
  type SavedItem,
  savedValues,
  subscribeItemIds,
  withKnownItemIds,
  withoutItemKeys,
} from './copies/checklist-items';
export { announceChange, subscribeLocalChanges } from './copies/local-changes';
export { isArchivedStatus } from './copies/local-copy';
export {
  changesAnswered,
  creationsAnswered,
  endRead,
  otherWritesSettled,
  reportWrite,
  startRead,
  whileCreating,
  whileSending,
} from './copies/reads-in-flight';
export { connectShownCopies, shownCopy } from './copies/shown-copies';
export { changeStoredCopies, forgetStoredCopies, readStoredCopy, storeCopy } from './copies/stored-copies';
export { readStoredRecord, removeResource, writeStoredRecord } from './copies/stored-records';
export {
  applyPendingOperations,
  recordChangeOf,
  sentChange,
  waitingChanges,
} from './copies/up-to-date';
export { backUp, dropBackup } from './cut-off';
export { classify, isForTheQueue, tickedItem } from './ledger/classify';
export {
  type ConflictResolution,
  type ConflictType,
  insertConflict,
  lastSettledAt,
  settleConflict,
} from './ledger/conflict-rows';
export {
  changeLedger,
  type Ledger,
  ledgerOf,
  type OperationSummary,
  openLedger,
  originalIdOf,
  serverIdOf,
  subscribeOperationQueue,
} from './ledger/ledger';
export { isLocalId, localIdOf, newKey, newLocalId } from './ledger/local-ids';
export {
  asOwn,
  FIRST_WAIT_MS,
  type Fields,
  isDue,
  isNewTask,
  isWaiting,
  JITTER,
  MOST_DOUBLINGS,
  type OfflineOperation,
} from './ledger/operation';
export {
  getNextRetryAt,
  getOperationSummary,
  listOperations,
  recoverInterruptedOperations,
  retryFailedOperations,
  retryUnanswered,
  updateOperation,
} from './ledger/operations';
export { isReferenceField, mapLocalIdsInPath } from './ledger/references';
export { QueueRefusal } from './ledger/refusal';
export { parseFields, wasQueued } from './ledger/rows';
export {
  hasNewTasks,
  hasWaitingChanges,
  isGivenUp,
  isHeldBack,
  missingIds,
  namesUnknownRecord,
  translate,
  withServerIds,
} from './ledger/translator';
export { localAnswer } from './local-answers';
export { METADATA_KEYS } from './metadata-keys';
export { askForPass, connectSyncPasses, passSettled } from './passes';
export { queuedAnswer, queueOfflineMutation } from './queue-offline-mutation';
export { isTooLong, mergeSaveIntoRefused, nameOf, refusedVersion } from './refused-edits';
export { hasUnansweredCreation, isUnansweredCreation, resendCreations } from './resend';
export { tidyLedger, tidyQueue, tidyWithCopy } from './tidy';
