import { markReminderRead } from '@/data/badges';
import {
  completeReminder,
  dismissReminderOccurrence,
  isSameOccurrence,
  type OccurrenceOutcome,
  removeShownAlerts,
  snoozeOnServer,
  subscribeReminderEnds,
} from '@/data/reminders';
import { createState } from '@/data/state';
import { after, now } from '@/platform/clock';
import { snoozeEnd, snoozeOnDevice } from '../snooze';
import { afterSnooze, type DueReminder } from './due-reminder';

type DueCard = { due: DueReminder | null; busy: 'completing' | 'snoozing' | null };

/** The due reminder that is shown over the app. Snoozed ones wait in `comingBack`. */
export const dueCard = createState<DueCard>({ due: null, busy: null });
const comingBack = new Map<string, { due: DueReminder; stop: () => void }>();

/** Shows a due reminder, unless another one is shown. Returns whether it did: if not, try again later. */
export function showDue(due: DueReminder): boolean {
  if (dueCard.get().due) return false;
  dueCard.set({ due });
  return true;
}

function hide({ _id }: DueReminder): void {
  dueCard.set(({ due }) => (due?._id === _id ? { due: null } : {}));
}

/** Hides the card for good: neither this alert nor the one that was snoozed is shown again. */
async function putAway(due: DueReminder): Promise<void> {
  hide(due);
  await Promise.all([
    dismissReminderOccurrence(due._id, due._dueTrigger),
    dismissReminderOccurrence(due._id, due._snoozedFrom),
  ]);
}

/** The user has seen the card, and that is all. */
export async function closeDue(due: DueReminder): Promise<void> {
  void removeShownAlerts(due._id);
  markReminderRead(due._id).catch(() => undefined);
  await putAway(due);
}

/** Runs one action at a time. Returns null if another one is running. */
async function whileBusy<T>(
  busy: DueCard['busy'],
  work: (due: DueReminder) => Promise<T>,
): Promise<T | null> {
  const card = dueCard.get();
  if (!card.due || card.busy) return null;
  dueCard.set({ busy });
  // Now, and not once the work is done: a silent server may hold that up for many seconds.
  void removeShownAlerts(card.due._id);
  try {
    return await work(card.due);
  } finally {
    dueCard.set({ busy: null });
  }
}

export const completeDue = (): Promise<OccurrenceOutcome | null> =>
  whileBusy('completing', async (due) => {
    const outcome = await completeReminder(due._id, due._occurrenceAt);
    if (outcome === 'completed') await putAway(due);
    return outcome;
  });

/** If the server can't be told, the reminder is snoozed on this device only. */
export const snoozeDue = (): Promise<OccurrenceOutcome | null> =>
  whileBusy('snoozing', async (due) => {
    const end = snoozeEnd();
    const until = new Date(end).toISOString();
    const outcome = await snoozeOnServer(due._id, due._occurrenceAt, until).catch((error) => {
      console.warn('Hatırlatıcı sunucuda ertelenemedi:', error?.message);
      return 'snoozed' as const;
    });
    if (outcome === 'completed') await putAway(due);
    if (outcome !== 'snoozed') return outcome;
    const next = afterSnooze(due, end);
    await snoozeOnDevice(due, end, { occurrenceAt: due._occurrenceAt, snoozedFrom: next._snoozedFrom });
    hide(due);
    comingBack.get(due._id)?.stop();
    comingBack.set(due._id, { due: next, stop: after(end - now(), () => showDue(next)) });
    return outcome;
  });

/** Drops reminders that were completed, moved or cancelled on any screen, and all of them at sign-out. */
export function watchReminderEnds(): () => void {
  return subscribeReminderEnds((ended, dueAt) => {
    const hasEnded = ({ _id, _occurrenceAt }: DueReminder) =>
      ended === null || (_id === ended && (dueAt === undefined || isSameOccurrence(_occurrenceAt, dueAt)));
    for (const [reminderId, { due, stop }] of comingBack) {
      if (!hasEnded(due)) continue;
      stop();
      comingBack.delete(reminderId);
    }
    dueCard.set(({ due }) => (due && hasEnded(due) ? { due: null } : {}));
  });
}
