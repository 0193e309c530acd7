import { isDue, isHeldBack, isWaiting, type Ledger, missingIds, type OfflineOperation } from '../offline';
import type { Id } from '../records';

/**
 * The first change that can be sent now. The changes of one record keep their order, but don't wait for a
 * refused one, nor for one that needs a record whose creation was refused: the user decides about both first.
 */
export function nextOperation(ledger: Ledger, at: number): OfflineOperation | undefined {
  const busy = new Set<Id>();
  return ledger.operations.find((operation) => {
    if (!isWaiting(operation)) return false;
    const isReady =
      isDue(operation, at) && !busy.has(operation.resource_id) && missingIds(ledger, operation).length === 0;
    if (!isReady && !isHeldBack(ledger, operation)) busy.add(operation.resource_id);
    return isReady;
  });
}
