/*
 * Hands the next due time of a reminder to the phone's clock app. Whatever stands in the way, from
 * a missing feature to a failed call, comes back as a result to show.
 */
import type { Reminder } from '@/data/api';
import { i18n } from '@/i18n';
import { canOpenSystemPages, setClockAlarm } from '@/platform/alerts/system-pages';
import { now } from '@/platform/clock';
import { nextOccurrenceAt } from './alert-times';

const DAY_MS = 24 * 60 * 60 * 1000;

export type PhoneAlarmResult = 'added' | 'past' | 'tooFar' | 'failed' | 'unsupported';

/** Sets an alarm in the phone's clock app, which knows only the next 24 hours. */
export async function addPhoneAlarm(
  reminder: Pick<Reminder, 'title' | 'timing' | 'recurrence' | 'nextOccurrenceAt'>,
): Promise<PhoneAlarmResult> {
  if (!canOpenSystemPages) return 'unsupported';
  const at = nextOccurrenceAt(reminder);
  const wait = at - now();
  // Written as a negation so that NaN, the wait for a reminder without a known time, ends here
  // too.
  if (!(wait > 0)) return 'past';
  if (wait > DAY_MS) return 'tooFar';
  try {
    await setClockAlarm(new Date(at), reminder.title || i18n.t('remindersPage.due.fallbackTitle'));
    return 'added';
  } catch {
    return 'failed';
  }
}
