import { wait } from '@/platform/clock';
import { rewriteSnapshots } from '../database';
import { ledgerOf } from './ledger';
import { applyPendingOperations } from './up-to-date';

/** People whose stored copies hold all that waits. Nobody's are known to when the app starts. */
const upToDate = new Set<string>();
const planned = new Set<string>();

// A burst of presses is over by then: their own writes never stand behind this large one.
const QUIET_MS = 300;

/**
 * Brings every stored copy of a person up to date. Whoever reads one does the same, so nothing hangs
 * on the moment: the press that caused it is answered and drawn first, and a burst costs one rewrite.
 */
export function updateStoredCopiesSoon(userId: string): void {
  upToDate.delete(userId);
  if (planned.has(userId)) return;
  planned.add(userId);
  wait(QUIET_MS).then(() => {
    planned.delete(userId);
    return updateStoredCopies(userId);
  });
}

/** The same at once: a change that is done is laid over no copy any more, so they must have it by then. */
export async function updateStoredCopies(userId: string): Promise<void> {
  if (upToDate.has(userId)) return;
  upToDate.add(userId);
  const tryAgain = () => rewriteCopies(userId);
  await rewriteCopies(userId)
    .catch(tryAgain)
    .catch((error) => {
      upToDate.delete(userId);
      console.error("Uygulama verisi cache'e yazılamadı:", error);
    });
}

const rewriteCopies = (userId: string): Promise<void> =>
  rewriteSnapshots(userId, (data, scopeKey) =>
    // Other screens keep records of their own beside the scopes.
    /^(workspace|access):/.test(scopeKey) ? applyPendingOperations(data, scopeKey, ledgerOf(userId)) : data,
  );
