import { createTurns } from '../concurrency/in-turn';
import { onlyLatest } from '../concurrency/only-latest';

/** All that sets or ends alerts of this device, one after another. */
export const alertsInTurn = createTurns();

const alignments = onlyLatest();

/**
 * Asked for before the reminders are read that the alerts are to follow. It tells whether they still count: not
 * once alerts were changed here, since the list may not know of that, and not once a newer list was asked for.
 */
export const beginAlignment = alignments.begin;

/** A change made here, or the end of a session, goes before whatever an earlier list says. */
export function changeAlerts<R>(work: () => Promise<R>): Promise<R> {
  alignments.drop();
  return alertsInTurn(work);
}
