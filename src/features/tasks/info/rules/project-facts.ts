import type { PersonEntry } from '@/data/people/people-directory';
import type { Project, Task } from '@/data/records';
import { lowerTurkish } from '@/data/turkish';
import { parentIdOf } from '../../rules/task-index';

const times = (tasks: readonly Task[], field: 'startDate' | 'dueDate') =>
  tasks.map((task) => Date.parse(task[field] ?? '')).filter((time) => !Number.isNaN(time));

/** The numbers and dates of a project's tasks for its information sheet. Dates are in milliseconds. */
export function taskFacts(tasks: readonly Task[]) {
  const top = tasks.filter((task) => !parentIdOf(task)).length;
  const starts = times(tasks, 'startDate');
  const ends = times(tasks, 'dueDate');
  return {
    all: tasks.length,
    top,
    below: tasks.length - top,
    done: tasks.filter(({ status }) => status === 'done').length,
    firstStart: starts.length > 0 ? Math.min(...starts) : null,
    lastDue: ends.length > 0 ? Math.max(...ends) : null,
  };
}

const folded = (email: string) => lowerTurkish(email.trim());
const isSame = (one: string | undefined, other: string | undefined) =>
  !!one && !!other && folded(one) === folded(other);

/** The project's creator by name, else by address. */
export function creatorOf(project: Project | null, directory: readonly PersonEntry[]): string | undefined {
  if (project?.createdBy?.fullName) return project.createdBy.fullName;
  const email = project?.createdBy?.email || project?.createdByEmail || project?.ownerEmail;
  const person = directory.find((entry) => typeof entry === 'object' && isSame(entry.email, email));
  return (typeof person === 'object' && person.fullName) || email;
}
