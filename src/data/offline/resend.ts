import { wasUnanswered } from '../connection/exchange';
import { isCreating } from './copies/reads-in-flight';
import { changeLedger, type Ledger, ledgerOf } from './ledger/ledger';
import type { OfflineOperation } from './ledger/operation';
import { askForPass } from './passes';

// A server that keeps failing at one record must not withhold all others for ever.
const MOST_TRIES = 8;

/** The server may have made the record already: a fresh copy would show it twice. */
function isUnansweredCreation({ operation_type, status, attempt_count, last_error }: OfflineOperation) {
  if (operation_type !== 'create' || !['pending', 'syncing'].includes(status)) return false;
  // Its send ended with the app or the session, and no pass has seen to it yet.
  if (status === 'syncing' && !isCreating()) return attempt_count < MOST_TRIES;
  const earlierTries = status === 'syncing' ? attempt_count - 1 : attempt_count;
  return earlierTries > 0 && earlierTries < MOST_TRIES && wasUnanswered(last_error);
}

export const hasUnansweredCreation = ({ operations }: Ledger): boolean =>
  operations.some(isUnansweredCreation);

/** Sends such creations once more, whenever their next try was due. */
export async function resendCreations(userId: string): Promise<void> {
  await changeLedger(userId, async (_, ledger) => ({
    ...ledger,
    operations: ledger.operations.map((operation) =>
      isUnansweredCreation(operation) ? { ...operation, next_retry_at: 0 } : operation,
    ),
  }));
  if (hasUnansweredCreation(ledgerOf(userId))) await askForPass();
}
