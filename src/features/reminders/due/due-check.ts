import { api, type Reminder } from '@/data/api';
import { addLocalReminderNotification, refreshLocalUnreadCount } from '@/data/badges';
import { referenceId } from '@/data/identity';
import {
  beginAlignment,
  getReminderDismissals,
  getReminderSnooze,
  getReminderSnoozes,
  isReminderOccurrenceDismissed,
  toMinute,
} from '@/data/reminders';
import { currentSession } from '@/data/session';
import { i18n } from '@/i18n';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { currentAppState } from '@/platform/app-state';
import { now } from '@/platform/clock';
import { alignAlerts, listedBy, PAGE_SIZE } from '../alerts';
import { showDue } from './due-card';
import { type DueReminder, dueFromAlert, dueKey, findDueReminder, nextDueAt } from './due-reminder';

/** The keys of the alerts that were shown. Each is shown once in a run of the app. */
const shown = new Set<string>();
/** Alerts that came while another was shown. Kept, as `alertTimes` knows only a series' first occurrence. */
const waiting = new Map<string, DueReminder>();

/** Adds the reminder to the notifications of this device, whether or not its card is shown. */
function listDue(due: DueReminder, body = ''): void {
  const text = body || i18n.t('remindersPage.due.notificationBody');
  addLocalReminderNotification(due as Reminder, text, i18n.t('remindersPage.due.fallbackTitle'))
    .then(refreshLocalUnreadCount)
    .catch(() => undefined);
}

/** Whether the server notifies the user of this reminder, so that it would be listed twice. */
function isToldOf(due: DueReminder, listed: Reminder[], userId: string): boolean {
  const reminder = listed.find(({ _id }) => _id === due._id);
  // The server tells nobody of what was due already when it was set.
  if (!reminder || Date.parse(reminder.createdAt ?? '') >= due._occurrenceAt) return false;
  const isOwn = referenceId(reminder.createdByUserId) === userId;
  return listedBy(reminder, due._dueTrigger, toMinute(due._occurrenceAt), isOwn) === 'server';
}

const warn = (error: unknown) => console.warn('Hatırlatıcı kontrolü yapılamadı:', (error as Error)?.message);

/**
 * Shows a reminder that has come due, and brings the alerts of this device in line with the reminders.
 * Returns when the next one is due, or null if they couldn't be read.
 */
export async function checkReminders(isOver: () => boolean, since = () => 0): Promise<number | null> {
  if (currentAppState() !== 'active') return null;
  const isCurrent = beginAlignment();
  try {
    const { items = [] } = await api.getReminders({ limit: PAGE_SIZE }, { optional: true });
    const [snoozes, dismissals, userId] = await Promise.all([
      getReminderSnoozes(),
      getReminderDismissals(),
      currentSession().userId(),
    ]);
    if (isOver()) return null;
    const due = findDueReminder(items, { snoozes, dismissals, shown, waiting }, now(), since());
    if (due) {
      if (!isToldOf(due, items, userId)) listDue(due);
      if (showDue(due)) shown.add(dueKey(due));
    }
    await alignAlerts(items, isCurrent).catch(warn);
    return nextDueAt(items, snoozes, now());
  } catch (error) {
    warn(error);
    return null;
  }
}

/** Shows the reminder whose alert came while the app is open. */
export async function showDelivered(alert: DeviceNotification): Promise<void> {
  if (alert.data.type !== 'reminder') return;
  const due = dueFromAlert(alert, now());
  const [dismissals, snoozedUntil] = await Promise.all([getReminderDismissals(), getReminderSnooze(due._id)]);
  if (isReminderOccurrenceDismissed(dismissals, due._id, due._dueTrigger)) return;
  if (snoozedUntil && Date.parse(snoozedUntil) > now()) return;
  // A push has no such mark: the server lists it.
  if (alert.data.listedBy === 'device') listDue(due, due.description);
  if (!showDue(due)) waiting.set(due._id, due);
}
