import { wait } from '@/platform/clock';
import { rewriteSnapshots } from '../database';
import { ledgerOf } from './ledger';
import { applyPendingOperations } from './up-to-date';

const due = new Set<string>();

// A burst of presses is over by then: their own writes never stand behind this large one.
const QUIET_MS = 300;

/**
 * Brings every stored copy of a person up to date. Whoever reads one does the same, so nothing hangs
 * on the moment: the press that caused it is answered and drawn first, and a burst costs one rewrite.
 */
export function updateStoredCopiesSoon(userId: string): void {
  if (due.has(userId)) return;
  due.add(userId);
  wait(QUIET_MS)
    .then(() => rewriteCopies(userId))
    .catch((error) => console.error("Uygulama verisi cache'e yazılamadı:", error));
}

const rewriteCopies = (userId: string): Promise<void> =>
  rewriteSnapshots(userId, (data, scopeKey) => {
    due.delete(userId);
    // Other screens keep records of their own beside the scopes.
    return /^(workspace|access):/.test(scopeKey)
      ? applyPendingOperations(data, scopeKey, ledgerOf(userId))
      : data;
  }).finally(() => due.delete(userId));
