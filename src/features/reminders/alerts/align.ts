import { api, type Reminder } from '@/data/api';
import { referenceId } from '@/data/identity';
import { alertsInTurn } from '@/data/reminders';
import { currentSession } from '@/data/session';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { now } from '@/platform/clock';
import { setAlerts } from './set-alerts';

/** How many reminders are read at once. */
export const PAGE_SIZE = 100;

/** How far ahead the alerts of a series are set, in case nobody opens the app. */
const AHEAD_MS = 14 * 24 * 60 * 60 * 1000;

/** The server lists active reminders first: if the last one here isn't active, no active one is missing. */
const hasAllActive = (listed: Reminder[]): boolean =>
  listed.length < PAGE_SIZE || listed.at(-1)?.status !== 'active';

/** Adds the occurrences of the next two weeks if any of the reminders repeats. */
async function withOccurrences(reminders: Reminder[]): Promise<Reminder[]> {
  if (reminders.every(({ recurrence }) => (recurrence?.frequency ?? 'once') === 'once')) return reminders;
  const [from, to] = [now(), now() + AHEAD_MS].map((time) => new Date(time).toISOString());
  const { items } = await api.getReminders({ limit: PAGE_SIZE, from, to }, { optional: true });
  const occurrences = new Map(items.map(({ _id, rangeOccurrences }) => [_id, rangeOccurrences]));
  return reminders.map((reminder) => ({ ...reminder, rangeOccurrences: occurrences.get(reminder._id) }));
}

/**
 * Makes the alerts of this device match `listed`, the server's first `PAGE_SIZE` reminders, whichever device
 * they were changed on. Stops as soon as `listed` is outdated.
 */
export async function alignAlerts(listed: Reminder[], isCurrent: () => boolean): Promise<void> {
  const notifications = await getNotificationsModule();
  if (!notifications) return;
  const userId = await currentSession().userId();
  if (!userId) return;
  const isOwn = ({ createdByUserId }: Reminder) => referenceId(createdByUserId) === userId;
  const own = await withOccurrences(listed.filter(isOwn));
  const isWhole = hasAllActive(listed);
  await alertsInTurn(() => setAlerts(notifications, { listed, own, isWhole }, isCurrent));
}
