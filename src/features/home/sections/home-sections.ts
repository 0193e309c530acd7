import type { Checklist, IsoTime, Note, Project, Task } from '@/data/records';
import { addDays, isSameDay, startOfDay } from '@/ui/calendar-days';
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
  /** The item before which the present stands; -1 after the last. */
  nowIndex: number;
  days: UpcomingDay[];
  recent: RecentItem[];
  /** Today's done items. */
  completed: TimelineItem[];
  openTaskCount: number;
  reminderCount: number;
  totalCount: number;
};

/** What an item is known by: the key of a reminder's occurrence, or the id of a task. */
export const itemKey = (item: TimelineItem): string =>
  item._type === 'reminder' ? item._key : String(item._id ?? item.id);

const isDone = (item: TimelineItem): boolean =>
  item._type === 'reminder' ? item._done : item.status === 'done';

const byDate = (a: TimelineItem, b: TimelineItem) => Date.parse(a._date) - Date.parse(b._date);

const changedAt = ({ updatedAt, createdAt }: RecentItem) => Date.parse(updatedAt || createdAt || '') || 0;

/** What was completed a moment ago stays among the open items. */
export function homeSections(
  { tasks, reminders, projects, checklists, notes }: HomeContent,
  lingering: ReadonlySet<string>,
  now: Date,
): HomeSections {
  const today = startOfDay(now);
  const dated = tasks.flatMap((task): TaskItem[] => {
    const date = taskDate(task);
    return date ? [{ ...task, _type: 'task', _date: date }] : [];
  });
  const all: TimelineItem[] = [...dated, ...reminders];
  const on = (date: Date) => all.filter((item) => isSameDay(new Date(item._date), date));
  const isOpen = (item: TimelineItem) => !isDone(item) || lingering.has(itemKey(item));

  const todays = on(today);
  const timeline = todays.filter(isOpen).sort(byDate);
  const left = todays.filter((item) => !isDone(item));
  const reminderCount = left.filter(({ _type }) => _type === 'reminder').length;
  const recent: RecentItem[] = [
    ...projects.map((project) => ({ ...project, _type: 'project' as const })),
    ...checklists.map((checklist) => ({ ...checklist, _type: 'checklist' as const })),
    ...notes.map((note) => ({ ...note, _type: 'note' as const })),
  ];
  return {
    now,
    overdue: dated.filter((task) => isOpen(task) && new Date(task._date) < today),
    timeline,
    nowIndex: timeline.findIndex(
      (item) => item.status !== 'done' && hasTime(item._date) && new Date(item._date) > now,
    ),
    days: Array.from({ length: UPCOMING_DAYS }, (_, index) => {
      const date = addDays(today, index + 1);
      return {
        date,
        items: on(date)
          .filter((item) => !isDone(item))
          .sort(byDate),
      };
    }),
    recent: recent.sort((a, b) => changedAt(b) - changedAt(a)).slice(0, RECENT_COUNT),
    completed: todays.filter((item) => !isOpen(item)),
    openTaskCount: left.length - reminderCount,
    reminderCount,
    totalCount: todays.length,
  };
}
