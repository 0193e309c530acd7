import { madeOnce } from '@/data/made-once';
import type { IsoTime } from '@/data/records';
import { dayAfter, dayKey } from '@/ui/calendar-days';
import type { CalendarEntry, ContentType, DatedTask } from './types';

type MaybeTime = IsoTime | null | undefined;

export type DayIndices = {
  tasksByDay: Map<string, DatedTask[]>;
  entriesByDay: Map<string, CalendarEntry[]>;
  /** The types of content that begin or end on a day. */
  typesByDay: Map<string, Set<ContentType>>;
  /** The days on which a task begins. */
  startDays: Set<string>;
};

/** The `dayKey` of a time, or null if that is missing or invalid. */
export function keyOfTime(time: MaybeTime): string | null {
  const date = new Date(time || Number.NaN);
  return Number.isNaN(date.getTime()) ? null : dayKey(date);
}

/** Both times in order. If one is missing, the other one stands for both. */
export function spanOf(start: MaybeTime, end: MaybeTime): [Date, Date] | null {
  const [one, other] = [new Date(start || end || Number.NaN), new Date(end || start || Number.NaN)];
  if (Number.isNaN(one.getTime()) || Number.isNaN(other.getTime())) return null;
  return one <= other ? [one, other] : [other, one];
}

type Dated<T> = { item: T; type: ContentType; from: number; to: number };

function dated<T>(item: T, type: ContentType, start: MaybeTime, end: MaybeTime): Dated<T>[] {
  const span = spanOf(start, end);
  return span ? [{ item, type, from: span[0].getTime(), to: span[1].getTime() }] : [];
}

// Computed once, not for each month that the user turns to.
const datedTasks = madeOnce((tasks: DatedTask[]) =>
  tasks.flatMap((task) => dated(task, 'task', task.startDate, task.dueDate)),
);
const datedEntries = madeOnce((entries: CalendarEntry[]) =>
  entries.flatMap((entry) => dated(entry, entry.resourceType, entry.calendarStart, entry.calendarEnd)),
);
const startDaysOf = madeOnce(
  (tasks: DatedTask[]) =>
    new Set(tasks.map(({ startDate }) => keyOfTime(startDate)).filter((key) => key !== null)),
);

/** What has the same key stands on a day once: a locked project, however many of its tasks do. */
const withoutRepeats = (entries: CalendarEntry[]): CalendarEntry[] => [
  ...new Map(entries.map((entry) => [entry._calendarKey ?? entry, entry])).values(),
];

/** Lists the content of `days` alone: a task with a mistyped year may last for centuries. */
export function indexDays(days: Date[], tasks: DatedTask[], entries: CalendarEntry[]): DayIndices {
  const shown = days.map((day) => ({
    key: dayKey(day),
    start: day.getTime(),
    end: dayAfter(day).getTime(),
  }));
  const [first, last] = [shown[0]!.start, shown.at(-1)!.end];
  const indices: DayIndices = {
    tasksByDay: new Map(shown.map(({ key }) => [key, []])),
    entriesByDay: new Map(shown.map(({ key }) => [key, []])),
    typesByDay: new Map(shown.map(({ key }) => [key, new Set()])),
    startDays: startDaysOf(tasks),
  };
  const place = <T>(byDay: Map<string, T[]>, all: Dated<T>[]) => {
    for (const { item, type, from, to } of all) {
      if (from >= last || to < first) continue;
      for (const { key, start, end } of shown) if (from < end && to >= start) byDay.get(key)?.push(item);
      for (const time of [from, to]) indices.typesByDay.get(dayKey(new Date(time)))?.add(type);
    }
  };
  place(indices.tasksByDay, datedTasks(tasks));
  place(indices.entriesByDay, datedEntries(entries));
  for (const [key, listed] of indices.entriesByDay) indices.entriesByDay.set(key, withoutRepeats(listed));
  return indices;
}
