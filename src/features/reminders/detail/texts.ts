import type { TFunction } from 'i18next';
import type { Reminder } from '@/data/api';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag } from '@/i18n';

/** The time at which the reminder is due, or how long before its source's date. */
export function timeText(t: TFunction, language: string, { timing }: Reminder, dueAt: number): string {
  if (timing?.mode === 'absolute') {
    const format = { dateStyle: 'short', timeStyle: 'medium' } as const;
    return formatDeviceDateTime(dueAt, localeTag(language), format);
  }
  const count = Math.abs(timing?.sourceRelative?.offsetMinutes ?? 0);
  return t('remindersPage.offsets.before', { value: t('remindersPage.offsets.minutes', { count }) });
}

export function repeatText(t: TFunction, { recurrence }: Reminder): string {
  const frequency = recurrence?.frequency || 'once';
  return t(`remindersPage.repeats.${frequency}`, { defaultValue: frequency });
}

export function recipientText(t: TFunction, { audience }: Reminder): string {
  const type = audience?.type === 'self' || audience?.type === 'all' ? audience.type : 'selected';
  return t(`remindersPage.recipients.${type}`);
}

export const completionText = (t: TFunction, { completionMode }: Reminder): string =>
  t(`remindersPage.completion.${completionMode === 'shared' ? 'shared' : 'individual'}`);

export function alertsText(t: TFunction, { alerts }: Reminder): string {
  const type = t(`remindersPage.alertTypes.${alerts?.type === 'alarm' ? 'alarm' : 'notification'}`);
  const offsets = (alerts?.offsetsMinutes ?? []).map((count) =>
    count === 0 ? t('remindersPage.offsets.atTime') : t('remindersPage.offsets.minutes', { count }),
  );
  return offsets.length > 0 ? `${type} · ${offsets.join(', ')}` : type;
}

export const sourceText = (t: TFunction, type: string): string =>
  t(`remindersPage.sources.${type}`, { defaultValue: type });
