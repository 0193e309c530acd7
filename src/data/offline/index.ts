export { acceptAnswer, NamelessRecord, takeInAnswer } from './accept';
export { NEEDS_APPROVAL } from './approval-mark';
export {
  layShown,
  onlySaved,
  SAVED,
  type SavedItem,
  subscribeItemIds,
  withoutItemKeys,
} from './checklist-items';
export { classify, isForTheQueue, tickedItem } from './classify';
export {
  type ConflictResolution,
  type ConflictType,
  insertConflict,
  settleConflict,
} from './conflict-rows';
export { belongsToScope, type LaidChange, layOver, listsOf, recordOf } from './lay-over';
export { isContentRead, isListRead, layOverAnswer } from './lay-over-answer';
export {
  changeLedger,
  type Ledger,
  ledgerOf,
  openLedger,
  originalIdOf,
  serverIdOf,
  subscribeOperationQueue,
} from './ledger';
export { parseFields } from './ledger-rows';
export { localAnswer } from './local-answers';
export { announceChange, subscribeLocalChanges } from './local-changes';
export { isArchivedStatus } from './local-copy';
export { isLocalId, newLocalId, newOperationId } from './local-ids';
export {
  FIRST_WAIT_MS,
  type Fields,
  isDue,
  isWaiting,
  JITTER,
  MOST_DOUBLINGS,
  type OfflineOperation,
} from './operation';
export {
  getNextRetryAt,
  getOperationSummary,
  listOperations,
  recoverInterruptedOperations,
  retryFailedOperations,
  retryUnanswered,
  updateOperation,
} from './operations';
export { askForPass, connectSyncPasses, passSettled } from './passes';
export { queueOfflineMutation } from './queue-offline-mutation';
export {
  changesAnswered,
  closeReading,
  creationsAnswered,
  noteDone,
  openReading,
  otherWritesSettled,
  whileCreating,
  whileSending,
} from './readings';
export { isReferenceField, mapLocalIdsInPath } from './references';
export { QueueRefusal } from './refusal';
export { keepSaveWithRefused, nameOf, refusedVersion } from './refused-note';
export { hasUnansweredCreation, resendCreations } from './resend';
export { settleLedger, settleOperations, settleWithCopy } from './settle';
export { connectShownCopies, shownCopy } from './shown-copies';
export { forgetStoredCopies, readStoredCopy, storeCopy } from './stored-copies';
export { readStoredRecord, removeResource, writeStoredRecord } from './stored-records';
export {
  hasWaitingChanges,
  isHeldBack,
  missingIds,
  namesUnknownRecord,
  translate,
  withServerIds,
} from './translator';
export {
  applyPendingOperations,
  sentChange,
  waitingChanges,
} from './up-to-date';
