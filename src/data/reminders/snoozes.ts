import { now } from '@/platform/clock';
import { createListeners } from '../listeners';
import type { Id, IsoTime } from '../records';
import { createStoredMap } from '../stored-map';

/** Until when each reminder is snoozed on this device. */
export type ReminderSnoozes = Record<string, IsoTime>;

/** Gets null when a snooze was removed. */
type SnoozeListener = (reminderId: string, snoozedUntil: IsoTime | null) => void;

// A snooze is kept this long after its end: the reminder counts as due at that end, not at its own time.
const KEPT_MS = 60 * 60 * 1000;

const snoozes = createStoredMap<IsoTime>(
  'reminder_snoozes_v1',
  (until) => Date.parse(until) > now() - KEPT_MS,
);
const listeners = createListeners<SnoozeListener>();

export const getReminderSnoozes = (): Promise<ReminderSnoozes> => snoozes.read();

export const getReminderSnooze = async (reminderId: Id): Promise<IsoTime | null> =>
  (await snoozes.read())[String(reminderId)] ?? null;

async function change(reminderId: Id, snoozedUntil: IsoTime | null): Promise<void> {
  await snoozes.change(String(reminderId), snoozedUntil);
  listeners.emit(String(reminderId), snoozedUntil);
}

export const saveReminderSnooze = (reminderId: Id, snoozedUntil: IsoTime): Promise<void> =>
  change(reminderId, snoozedUntil);

export const forgetReminderSnooze = (reminderId: Id): Promise<void> => change(reminderId, null);

export const subscribeReminderSnoozes = listeners.add;
