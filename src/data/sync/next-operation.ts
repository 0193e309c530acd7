import {
  isDue,
  isHeldBack,
  isNewTask,
  isUnansweredCreation,
  isWaiting,
  type Ledger,
  missingIds,
  type OfflineOperation,
} from '../offline';
import type { Id } from '../records';

/**
 * The first change that can be sent now. The changes of one record keep their order, but don't wait for a
 * refused one, nor for one that needs a record whose creation was refused: the user decides about both first.
 * New tasks of a project keep their order too: lists show them in the one in which the server has made them.
 */
export function nextOperation(ledger: Ledger, at: number): OfflineOperation | undefined {
  const busy = new Set<Id>();
  const heldProjects = new Set<unknown>();
  return ledger.operations.find((operation) => {
    if (!isWaiting(operation)) return false;
    const { projectId } = operation.payload;
    const isHeld = isNewTask(operation) && heldProjects.has(projectId);
    const isInTurn = !busy.has(operation.resource_id) && !isHeld;
    const isReady = isDue(operation, at) && isInTurn && missingIds(ledger, operation).length === 0;
    if (!isReady && !isHeldBack(ledger, operation)) busy.add(operation.resource_id);
    if (!isReady && isNewTask(operation) && isUnansweredCreation(operation)) heldProjects.add(projectId);
    return isReady;
  });
}
