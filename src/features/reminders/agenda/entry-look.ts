/*
 * Derives how an entry is presented: lookOf picks a colour and an icon, metaOf builds the line of
 * details. Both read the audience and the completion mode, and treat a reminder for oneself before
 * asking whether it is shared.
 */
import type { TFunction } from 'i18next';
import type { IconName } from '@/ui/icons';
import type { ColorPalette } from '@/ui/theme';
import type { ReminderEntry } from './entries';

type Look = { accent: keyof ColorPalette; icon: IconName; isQuiet?: boolean };

/** An entry's colour and icon. Its state decides first, then whom the reminder is for. */
export function lookOf({ status, overdue, item }: ReminderEntry): Look {
  // The order matters: a completed or missed entry returns here and is marked quiet, whatever its
  // audience.
  if (status === 'completed') return { accent: 'success', icon: 'checkmark', isQuiet: true };
  if (status === 'missed') return { accent: 'subtleText', icon: 'close', isQuiet: true };
  if (overdue) return { accent: 'danger', icon: 'alert' };
  if (item.audience?.type === 'self') return { accent: 'primaryMedium', icon: 'notifications-outline' };
  if (item.completionMode === 'shared') return { accent: 'success', icon: 'people-outline' };
  return { accent: 'warning', icon: 'people-outline' };
}

/** What the reminder belongs to, whom it is for and how it repeats. */
export function metaOf(
  t: TFunction,
  { item: { source, audience, completionMode, recurrence } }: ReminderEntry,
): string {
  const type = source?.type;
  const frequency = recurrence?.frequency ?? 'once';
  const people = audience?.type === 'self' ? 'personal' : completionMode === 'shared' ? 'shared' : 'team';
  // An unknown source type is shown as it is, while an unknown frequency becomes an empty string.
  // The filter drops empty parts, so no separator is left dangling.
  return [
    type ? t(`remindersPage.sources.${type}`, { defaultValue: type }) : t('remindersPage.calendar.type'),
    t(`remindersPage.audience.${people}`),
    frequency === 'once' ? '' : t(`remindersPage.repeats.${frequency}`, { defaultValue: '' }),
  ]
    .filter(Boolean)
    .join(' · ');
}
