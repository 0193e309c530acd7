import type { Reminder } from '@/data/api';
import { api } from '@/data/api';
import { addLocalReminderNotification, refreshLocalUnreadCount } from '@/data/badges';
import {
  beginAlignment,
  getReminderDismissals,
  getReminderSnooze,
  getReminderSnoozes,
  isReminderOccurrenceDismissed,
} from '@/data/reminders';
import { i18n } from '@/i18n';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { currentAppState } from '@/platform/app-state';
import { now } from '@/platform/clock';
import { alignAlerts, PAGE_SIZE } from '../alerts';
import { showDue } from './due-card';
import { type DueReminder, dueFromAlert, dueKey, findDueReminder, nextDueAt } from './due-reminder';

/** The keys of the alerts that were shown. Each is shown once in a run of the app. */
const shown = new Set<string>();
/** Alerts that came while another was shown. Of a series, `alertTimes` finds only the first occurrence's. */
const waiting = new Map<string, DueReminder>();

/** Adds the reminder to the list of notifications, whether or not its card is shown. */
function listDue(due: DueReminder, body = ''): void {
  const text = body || i18n.t('remindersPage.due.notificationBody');
  addLocalReminderNotification(due as Reminder, text, i18n.t('remindersPage.due.fallbackTitle'))
    .then(refreshLocalUnreadCount)
    .catch(() => undefined);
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
    const [snoozes, dismissals] = await Promise.all([getReminderSnoozes(), getReminderDismissals()]);
    if (isOver()) return null;
    const due = findDueReminder(items, { snoozes, dismissals, shown, waiting }, now(), since());
    if (due) {
      listDue(due);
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
  listDue(due, due.description);
  if (!showDue(due)) waiting.set(due._id, due);
}
