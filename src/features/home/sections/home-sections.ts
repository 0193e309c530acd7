import { referenceId } from '@/data/identity';
import type { Checklist, Id, IsoTime, Note, Project, Task } from '@/data/records';
import { changedAt } from '@/data/times';
import { dayAfter, startOfDay } from '@/ui/calendar-days';
import type { HomeContent } from '../content/home-content';
import type { HomeReminderEntry } from '../content/reminder-entries';
import { hasTime, taskDate, taskMoment } from '../content/times';

const UPCOMING_DAYS = 7;
const RECENT_COUNT = 6;

export type TaskItem = Task & { _type: 'task'; _date: IsoTime };
/** A locked project that has open tasks on a day. Nothing but its name may be shown. */
export type LockedItem = Pick<Task, 'projectId' | 'workspaceId'> & {
  _type: 'locked';
  _id: Id;
  /** The project's name. */
  title: string;
  /** The beginning of the day. */
  _date: IsoTime;
};
export type TimelineItem = TaskItem | HomeReminderEntry | LockedItem;
export type RecentItem =
  (Project & { _type: 'project' }) | (Checklist & { _type: 'checklist' }) | (Note & { _type: 'note' });
export type UpcomingDay = { date: Date; items: TimelineItem[] };

export type HomeSections = {
  now: Date;
  overdue: (TaskItem | LockedItem)[];
  /** Today's open items. */
  timeline: TimelineItem[];
  /** The index of the item above which the current time is marked. -1 if that is below the last one. */
  nowIndex: number;
  days: UpcomingDay[];
  recent: RecentItem[];
  /** Today's done items. */
  completed: TimelineItem[];
  openTaskCount: number;
  reminderCount: number;
  totalCount: number;
};

/** Identifies an item: the key of a reminder's occurrence, or the id of a task or a project. */
export const itemKey = (item: TimelineItem): string =>
  item._type === 'reminder' ? item._key : referenceId(item);

const isDone = (item: TimelineItem): boolean =>
  item._type === 'reminder' ? item._done : item._type === 'task' && item.status === 'done';

const byDate = (a: TimelineItem, b: TimelineItem) => Date.parse(a._date) - Date.parse(b._date);

/** The last changed ones of a list, the latest first. */
function latest<T extends Pick<RecentItem, 'updatedAt' | 'createdAt'>>(records: readonly T[]): T[] {
  const dated = records.map((record) => ({
    record,
    at: changedAt(record),
  }));
  return dated
    .sort((a, b) => b.at - a.at)
    .slice(0, RECENT_COUNT)
    .map(({ record }) => record);
}

/** Adds the project of a task behind a PIN to a day, unless it stands there already. */
function addLocked(day: TimelineItem[], { projectId, projectName, workspaceId }: Task, date: Date): void {
  const _id = referenceId(projectId);
  if (day.some((item) => item._type === 'locked' && item._id === _id)) return;
  const title = projectName ?? '';
  day.push({ _type: 'locked', _id, title, projectId, workspaceId, _date: date.toISOString() });
}

/**
 * Sorts the content into the sections of home. What was completed a moment ago stays among the open items. Of
 * the tasks behind a PIN, it shows only which projects have some to do on a day.
 */
export function homeSections(
  { tasks, reminders, projects, checklists, notes }: HomeContent,
  lockedTasks: readonly Task[],
  recentlyCompleted: ReadonlySet<string>,
  now: Date,
): HomeSections {
  const today = startOfDay(now);
  const dates = Array.from({ length: 1 + UPCOMING_DAYS }, (_, index) => dayAfter(today, index));
  const ends = dates.map((date) => dayAfter(date).getTime());
  const itemsOf: TimelineItem[][] = dates.map(() => []);
  const overdue: HomeSections['overdue'] = [];
  const isOpen = (item: TimelineItem) => !isDone(item) || recentlyCompleted.has(itemKey(item));
  const isPast = (time: number) => time < today.getTime();
  const dayOf = (time: number) => itemsOf[ends.findIndex((end) => time < end)];

  // One loop over the tasks for all days: there may be many tasks, and most have other dates.
  for (const task of tasks) {
    const date = taskDate(task);
    const time = Date.parse(date ?? '');
    if (!date || !(time < ends.at(-1)!)) continue;
    const item: TaskItem = { ...task, _type: 'task', _date: taskMoment(date) };
    if (!isPast(time)) dayOf(time)?.push(item);
    else if (isOpen(item)) overdue.push(item);
  }
  for (const task of lockedTasks) {
    const time = Date.parse(taskDate(task) ?? '');
    const section: TimelineItem[] | undefined = isPast(time) ? overdue : dayOf(time);
    if (task.status !== 'done' && section) addLocked(section, task, startOfDay(new Date(time)));
  }
  for (const reminder of reminders) {
    const time = Date.parse(reminder._date);
    if (!isPast(time)) dayOf(time)?.push(reminder);
  }

  const [todays = [], ...coming] = itemsOf;
  const timeline = todays.filter(isOpen).sort(byDate);
  const left = todays.filter((item) => !isDone(item));
  const reminderCount = left.filter(({ _type }) => _type === 'reminder').length;
  return {
    now,
    overdue,
    timeline,
    nowIndex: timeline.findIndex(
      (item) =>
        item._type !== 'locked' &&
        item.status !== 'done' &&
        hasTime(item._date) &&
        new Date(item._date) > now,
    ),
    days: coming.map((items, index) => ({
      date: dates[index + 1]!,
      items: items.filter((item) => !isDone(item)).sort(byDate),
    })),
    recent: latest<RecentItem>([
      ...latest(projects).map((project) => ({ ...project, _type: 'project' as const })),
      ...latest(checklists).map((checklist) => ({ ...checklist, _type: 'checklist' as const })),
      ...latest(notes).map((note) => ({ ...note, _type: 'note' as const })),
    ]),
    completed: todays.filter((item) => !isOpen(item)),
    openTaskCount: left.length - reminderCount,
    reminderCount,
    totalCount: todays.length,
  };
}
