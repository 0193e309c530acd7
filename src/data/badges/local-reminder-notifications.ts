import { now } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
import type { Reminder } from '../api/reminders';
import { createTurns } from '../concurrency/in-turn';
import type { Id, IsoTime } from '../records';
import { currentSession } from '../session';
import { readStoredValue } from '../stored-value';

/** A due reminder that this device raised; listed beside the server's notifications. */
export type LocalReminderNotification = {
  _id: string;
  dedupeKey: string;
  /** Whose it is: somebody else may have signed in since. */
  ownerId: Id;
  localReminder: true;
  type: 'reminder';
  title: string;
  body: string;
  createdAt: IsoTime;
  readAt: IsoTime | null;
  data: { url: string; reminderId: string };
};

const KEY = 'vemra:local-reminder-notifications:v1';
const MOST = 100;
const KEPT_AFTER_READING = 7 * 24 * 60 * 60 * 1000;

// One at a time: each step reads and writes the whole list.
const inTurn = createTurns();

const write = (list: LocalReminderNotification[]) => keyValueStore.set(KEY, JSON.stringify(list));

async function read(): Promise<LocalReminderNotification[]> {
  const stored = await readStoredValue<LocalReminderNotification[]>(KEY, []);
  const kept = stored.filter(({ readAt }) => !readAt || !(now() - Date.parse(readAt) > KEPT_AFTER_READING));
  if (kept.length < stored.length) await write(kept);
  return kept;
}

const userId = () => currentSession().userId();

/** Only the signed-in user's. */
export const getLocalReminderNotifications = () =>
  inTurn(async () => {
    const [list, ownerId] = [await read().catch(() => []), await userId()];
    return list.filter((entry) => entry.ownerId === ownerId);
  });

/** Lists a reminder once for each time at which it is due. */
export const addLocalReminderNotification = (reminder: Reminder, body: string, fallbackTitle = '') =>
  inTurn(async () => {
    const reminderId = String(reminder._id ?? reminder.id ?? '');
    if (!reminderId) return;
    const [list, ownerId] = [await read(), await userId()];
    const dedupeKey = `${reminderId}:${reminder.timing?.absolute ?? 'due'}`;
    if (list.some((entry) => entry.dedupeKey === dedupeKey && entry.ownerId === ownerId)) return;
    const entry: LocalReminderNotification = {
      _id: `local-reminder:${dedupeKey}`,
      dedupeKey,
      ownerId,
      localReminder: true,
      type: 'reminder',
      title: reminder.title || fallbackTitle,
      body,
      createdAt: new Date(now()).toISOString(),
      readAt: null,
      data: { url: `/reminders/${reminderId}`, reminderId },
    };
    await write([entry, ...list].slice(0, MOST));
  });

const markRead = (isMeant: (entry: LocalReminderNotification) => boolean) =>
  inTurn(async () => {
    const readAt = new Date(now()).toISOString();
    const [list, ownerId] = [await read(), await userId()];
    const isNewlyRead = (entry: LocalReminderNotification) =>
      entry.ownerId === ownerId && !entry.readAt && isMeant(entry);
    await write(list.map((entry) => (isNewlyRead(entry) ? { ...entry, readAt } : entry)));
  });

export const markLocalReminderNotificationRead = (id: string) => markRead(({ _id }) => _id === id);
export const markAllLocalReminderNotificationsRead = () => markRead(() => true);
/** There may be one for each time that the reminder was snoozed, too. */
export const markLocalNotificationsOfReminderRead = (reminderId: Id) =>
  markRead(({ data }) => data.reminderId === String(reminderId));
