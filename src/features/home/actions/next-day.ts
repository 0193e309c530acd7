import type { Task } from '@/data/records';
import { dayAfter } from '@/ui/calendar-days';
import { taskDate } from '../content/times';

/** The change that moves a task to the day after `from`, at the same time of day. */
export function movedToDayAfter(task: Task, from: Date): Partial<Task> {
  const date = new Date(taskDate(task) ?? from);
  const target = dayAfter(from);
  target.setHours(date.getHours(), date.getMinutes(), date.getSeconds(), date.getMilliseconds());
  return { [task.dueDate ? 'dueDate' : 'startDate']: target.toISOString() };
}
