import type { Checklist, IsoTime, Note, Project, Task } from '@/data/records';
import { changedAt } from '@/data/times';
import { dayAfter, startOfDay } from '@/ui/calendar-days';
import type { HomeContent } from '../content/home-content';
import type { HomeReminderEntry } from '../content/reminder-entries';
import { hasTime, taskDate } from '../content/times';

const UPCOMING_DAYS = 7;
const RECENT_COUNT = 6;

export type TaskItem = Task & { _type: 'task'; _date: IsoTime };
export type TimelineItem = TaskItem | HomeReminderEntry;
export type RecentItem =
  (Project & { _type: 'project' }) | (Checklist & { _type: 'checklist' }) | (Note & { _type: 'note' });
export type UpcomingDay = { date: Date; items: TimelineItem[] };

export type HomeSections = {
  now: Date;
  overdue: TaskItem[];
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

/** Identifies an item: the key of a reminder's occurrence, or the id of a task. */
export const itemKey = (item: TimelineItem): string =>
  item._type === 'reminder' ? item._key : String(item._id ?? item.id);

const isDone = (item: TimelineItem): boolean =>
  item._type === 'reminder' ? item._done : item.status === 'done';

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

/** Sorts the content into the sections of home. What was completed a moment ago stays among the open items. */
export function homeSections(
  { tasks, reminders, projects, checklists, notes }: HomeContent,
  recentlyCompleted: ReadonlySet<string>,
  now: Date,
): HomeSections {
  const today = startOfDay(now);
  const dates = Array.from({ length: 1 + UPCOMING_DAYS }, (_, index) => dayAfter(today, index));
  const ends = dates.map((date) => dayAfter(date).getTime());
  const itemsOf: TimelineItem[][] = dates.map(() => []);
  const overdue: TaskItem[] = [];
  const isOpen = (item: TimelineItem) => !isDone(item) || recentlyCompleted.has(itemKey(item));

  // Most tasks lie outside these days, so each is looked at only once.
  for (const task of tasks) {
    const _date = taskDate(task);
    const time = Date.parse(_date ?? '');
    if (!_date || !(time < ends.at(-1)!)) continue;
    const item: TaskItem = { ...task, _type: 'task', _date };
    if (time >= today.getTime()) itemsOf[ends.findIndex((end) => time < end)]!.push(item);
    else if (isOpen(item)) overdue.push(item);
  }
  for (const reminder of reminders) {
    const time = Date.parse(reminder._date);
    if (time >= today.getTime()) itemsOf[ends.findIndex((end) => time < end)]?.push(reminder);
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
      (item) => item.status !== 'done' && hasTime(item._date) && new Date(item._date) > now,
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
