import type { Reminder } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { firstOccurrenceAt, type ReminderSnoozes } from '@/data/reminders';
import type { ContentType } from './types';

const OVER = ['completed', 'cancelled', 'canceled'];

const TYPE_OF_SOURCE = new Map<string, ContentType>([
  ['task', 'task'],
  ['subtask', 'task'],
  ['note', 'note'],
  ['checklist', 'checklist'],
  ['checklistItem', 'checklist'],
  ['project', 'project'],
]);

/** What a reminder is about and when; null for one that has no place on the calendar. */
export function placedReminder(
  { _id, status, timing, recurrence, source }: Reminder,
  snoozes: ReminderSnoozes,
): { type: ContentType; sourceId: Id; at: string } | null {
  const type = TYPE_OF_SOURCE.get(source?.type ?? '');
  const sourceId = referenceId(source?.id);
  const first = firstOccurrenceAt({ timing, recurrence });
  if (!type || !sourceId || !first || OVER.includes(String(status).toLowerCase())) return null;
  // A snooze that ends before belongs to an early alert.
  const at = Math.max(first, Date.parse(snoozes[_id] ?? '') || first);
  return { type, sourceId, at: new Date(at).toISOString() };
}
