import { now } from '@/platform/clock';
import { wasUnanswered } from '../../connection/exchange';
import { changeLedger, changeOperation, type OperationSummary, openLedger, summaryOf } from './ledger';
import { isDue, type OfflineOperation } from './operation';

type Progress = Partial<Pick<OfflineOperation, 'status' | 'attempt_count' | 'next_retry_at' | 'last_error'>>;

/** Changes the operations for which `change` returns values. */
const changeOperations = (
  userId: string,
  change: (operation: OfflineOperation) => Progress | null,
): Promise<void> =>
  changeLedger(userId, async (_, ledger) => ({
    ...ledger,
    operations: ledger.operations.map((operation) => {
      const changes = change(operation);
      return changes ? { ...operation, ...changes, updated_at: now() } : operation;
    }),
  }));

/** Updates how far the sending of a change has come, and nothing else of it. */
export const updateOperation = (id: number, userId: string, values: Progress): Promise<void> => {
  const { status, attempt_count, next_retry_at, last_error } = values;
  const given = Object.entries({ status, attempt_count, next_retry_at, last_error });
  const changes = Object.fromEntries(given.filter(([, value]) => value !== undefined));
  return changeOperation(userId, id, { ...changes, updated_at: now() });
};

/** For a user who asks for another try: makes failed and waiting changes due now. */
export const retryFailedOperations = (userId: string): Promise<void> =>
  changeOperations(userId, ({ status, next_retry_at }) => {
    if (status === 'failed') return { status: 'pending', next_retry_at: 0, last_error: null };
    // Keep the last error: it tells whether the server may know the change.
    return status === 'pending' && next_retry_at > 0 ? { next_retry_at: 0 } : null;
  });

/** For when the connection is back: makes changes due now whose last try got no answer. */
export const retryUnanswered = (userId: string): Promise<void> =>
  changeOperations(userId, ({ status, next_retry_at, last_error }) =>
    status === 'pending' && next_retry_at > 0 && wasUnanswered(last_error) ? { next_retry_at: 0 } : null,
  );

/**
 * Makes changes pending again whose send was cut off, as by closing the app. They count as unanswered, and
 * are sent again under the same key.
 */
export async function recoverInterruptedOperations(userId: string): Promise<void> {
  const { operations } = await openLedger(userId);
  if (!operations.some(({ status }) => status === 'syncing')) return;
  await changeOperations(userId, ({ status }) =>
    status === 'syncing' ? { status: 'pending', next_retry_at: 0, last_error: null } : null,
  );
}

export const getOperationSummary = async (userId: string): Promise<OperationSummary> =>
  summaryOf(await openLedger(userId));

/** A person's unfinished changes, the newest first. */
export async function listOperations(userId: string): Promise<OfflineOperation[]> {
  const { operations } = await openLedger(userId);
  return [...operations].sort((one, other) => other.created_at - one.created_at || other.id - one.id);
}

/** The time of the next retry; null if none is planned. */
export async function getNextRetryAt(userId: string, at: number = now()): Promise<number | null> {
  const { operations } = await openLedger(userId);
  const times = operations
    .filter((operation) => operation.status === 'pending' && !isDue(operation, at))
    .map(({ next_retry_at }) => next_retry_at);
  return times.length > 0 ? Math.min(...times) : null;
}
