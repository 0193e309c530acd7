import { after } from '@/platform/clock';
import { rewriteSnapshots } from '../database';
import { ledgerOf } from './ledger';
import { applyPendingOperations } from './up-to-date';

// A burst of presses is over by then: their own writes never stand behind this large one.
const QUIET_MS = 300;

/** How to call off the rewriting that a person's copies wait for. */
const due = new Map<string, () => void>();

/**
 * Brings every stored copy of a person up to date, off the path of the press that caused it. Whoever
 * reads a copy lays the waiting changes over it as well.
 */
export function updateStoredCopiesSoon(userId: string): void {
  if (due.has(userId)) return;
  const update = () =>
    updateStoredCopies(userId).catch((error) => console.error("Uygulama verisi cache'e yazılamadı:", error));
  due.set(userId, after(QUIET_MS, update));
}

/** Does it now if it is due: once the server has a change, only the stored copies still show it. */
export async function updateStoredCopies(userId: string): Promise<void> {
  const callOff = due.get(userId);
  if (!callOff) return;
  callOff();
  due.delete(userId);
  await rewriteSnapshots(userId, (data, scopeKey) =>
    // Other screens keep records of their own beside the scopes.
    /^(workspace|access):/.test(scopeKey) ? applyPendingOperations(data, scopeKey, ledgerOf(userId)) : data,
  );
}
