import { createTurns } from '../concurrency/in-turn';
import { onlyLatest } from '../concurrency/only-latest';

/** Runs all work that sets or ends alerts of this device one after another. */
export const alertsInTurn = createTurns();

const alignments = onlyLatest();

/**
 * Call this before reading the reminders that the alerts are to match. The returned function tells whether
 * that list still counts. It no longer does after another call of this function, or after `changeAlerts`,
 * whose change the list may lack.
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
