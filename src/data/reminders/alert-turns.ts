import { createTurns } from '../concurrency/in-turn';
import { onlyLatest } from '../concurrency/only-latest';

/** Runs all work that sets or ends alerts of this device one after another. */
export const alertsInTurn = createTurns();

const alignments = onlyLatest();

/**
 * Call this before reading the reminders that the alerts will be aligned with. The returned function tells
 * whether that list is still current: not after alerts were changed here, since it may lack the change, and
 * not after a newer list was requested.
 */
export const beginAlignment = alignments.begin;

/**
 * Like `alertsInTurn`, for what makes earlier lists of reminders outdated: changes made on this device, and
 * the end of a session.
 */
export function changeAlerts<R>(work: () => Promise<R>): Promise<R> {
  alignments.drop();
  return alertsInTurn(work);
}
