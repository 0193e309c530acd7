import type { Task } from '@/data/records';
import { dayAfter } from '@/ui/calendar-days';
import { taskDate } from '../content/times';

/** The day after `from` at the task's own time of day. Only the one date moves by which the task stands here. */
export function movedToDayAfter(task: Task, from: Date): Partial<Task> {
  const date = new Date(taskDate(task) ?? from);
  const target = dayAfter(from);
  target.setHours(date.getHours(), date.getMinutes(), 0, 0);
  return { [task.dueDate ? 'dueDate' : 'startDate']: target.toISOString() };
}
