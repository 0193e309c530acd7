import type { Reminder } from '@/data/api';
import { api } from '@/data/api';
import { addLocalReminderNotification, refreshLocalUnreadCount } from '@/data/badges';
import {
  getReminderDismissals,
  getReminderSnooze,
  getReminderSnoozes,
  isReminderOccurrenceDismissed,
} from '@/data/reminders';
import { i18n } from '@/i18n';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { currentAppState } from '@/platform/app-state';
import { now } from '@/platform/clock';
import { showDue } from './due-card';
import { type DueReminder, dueFromAlert, dueKey, findDueReminder } from './due-reminder';

/** Each is shown once in a run of the app. */
const shown = new Set<string>();

/** The list of notifications names it too, whatever becomes of the card. */
function listDue(due: DueReminder, body = ''): void {
  const text = body || i18n.t('remindersPage.due.notificationBody');
  addLocalReminderNotification(due as Reminder, text, i18n.t('remindersPage.due.fallbackTitle'))
    .then(refreshLocalUnreadCount)
    .catch(() => undefined);
}

/** Shows what has come due while the app was away. */
export async function checkDueReminders(isOver: () => boolean): Promise<void> {
  if (currentAppState() !== 'active') return;
  try {
    const [{ items }, snoozes, dismissals] = await Promise.all([
      api.getReminders({ limit: 100 }, { optional: true }),
      getReminderSnoozes(),
      getReminderDismissals(),
    ]);
    if (isOver()) return;
    const due = findDueReminder(items ?? [], { snoozes, dismissals, shown }, now());
    if (!due) return;
    listDue(due);
    if (showDue(due)) shown.add(dueKey(due));
  } catch (error) {
    console.warn('Hatırlatıcı kontrolü yapılamadı:', (error as Error)?.message);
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
  showDue(due);
}
