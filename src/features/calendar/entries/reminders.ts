import type { Reminder } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import type { ReminderSnoozes } from '@/data/reminders';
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
  { _id, status, timing, source }: Reminder,
  snoozes: ReminderSnoozes,
): { type: ContentType; sourceId: Id; at: string } | null {
  const type = TYPE_OF_SOURCE.get(source?.type ?? '');
  const sourceId = referenceId(source?.id);
  const at = snoozes[_id] || timing?.absolute;
  if (!type || !sourceId || !at || timing?.mode !== 'absolute') return null;
  return OVER.includes(String(status).toLowerCase()) ? null : { type, sourceId, at };
}
