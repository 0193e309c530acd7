import { wasUnanswered } from '../exchange';
import { changeLedger, type Ledger, ledgerOf } from './ledger';
import type { OfflineOperation } from './operation';
import { askForPass } from './passes';

/** The server may have made the record already: a fresh copy would show it twice. */
const isUnansweredCreation = ({ operation_type, status, attempt_count, last_error }: OfflineOperation) =>
  operation_type === 'create' && status === 'pending' && attempt_count > 0 && wasUnanswered(last_error);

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
