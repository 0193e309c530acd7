import { wasUnanswered } from '../connection/exchange';
import { isCreating } from './copies/reads-in-flight';
import { changeLedger, type Ledger, ledgerOf } from './ledger/ledger';
import type { OfflineOperation } from './ledger/operation';
import { askForPass } from './passes';

// Reads of lists and new tasks wait for unanswered creations, but not for one tried so often: it may never succeed.
const MOST_TRIES = 8;

/**
 * Whether a creation was sent and got no answer. The server may have the record already, so a list from the
 * server could show it twice.
 */
export function isUnansweredCreation(operation: OfflineOperation): boolean {
  const { operation_type, status, attempt_count, last_error } = operation;
  if (operation_type !== 'create' || !['pending', 'syncing'].includes(status)) return false;
  // The app or the session ended during its send, and no pass has recovered it yet.
  if (status === 'syncing' && !isCreating()) return attempt_count < MOST_TRIES;
  const earlierTries = status === 'syncing' ? attempt_count - 1 : attempt_count;
  return earlierTries > 0 && earlierTries < MOST_TRIES && wasUnanswered(last_error);
}

export const hasUnansweredCreation = ({ operations }: Ledger): boolean =>
  operations.some(isUnansweredCreation);

/** Sends unanswered creations again at once, without waiting for their next try. */
export async function resendCreations(userId: string): Promise<void> {
  await changeLedger(userId, async (_, ledger) => ({
    ...ledger,
    operations: ledger.operations.map((operation) =>
      isUnansweredCreation(operation) ? { ...operation, next_retry_at: 0 } : operation,
    ),
  }));
  if (hasUnansweredCreation(ledgerOf(userId))) await askForPass();
}
