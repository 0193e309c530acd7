import type { IsoTime } from '@/data/records';
import { addDays, dayKey } from '@/ui/calendar-days';
import type { CalendarEntry, ContentType, DatedTask } from './types';

type MaybeTime = IsoTime | null | undefined;

export type DayIndices = {
  tasksByDay: Map<string, DatedTask[]>;
  entriesByDay: Map<string, CalendarEntry[]>;
  /** What begins or ends on a day. */
  typesByDay: Map<string, Set<ContentType>>;
  /** The days on which a task begins. */
  startDays: Set<string>;
};

/** Null for what is no date. */
export function keyOfTime(time: MaybeTime): string | null {
  const date = new Date(time || Number.NaN);
  return Number.isNaN(date.getTime()) ? null : dayKey(date);
}

/** From the earlier to the later of two times; either stands in for the other. */
function spanOf(start: MaybeTime, end: MaybeTime): [Date, Date] | null {
  const [one, other] = [new Date(start || end || Number.NaN), new Date(end || start || Number.NaN)];
  if (Number.isNaN(one.getTime()) || Number.isNaN(other.getTime())) return null;
  return one <= other ? [one, other] : [other, one];
}

/** Says what the days on show hold. Only these are filled: a mistyped year would make a span of centuries. */
export function indexDays(days: Date[], tasks: DatedTask[], entries: CalendarEntry[]): DayIndices {
  const shown = days.map((day) => ({ key: dayKey(day), from: day, to: addDays(day, 1) }));
  const indices: DayIndices = {
    tasksByDay: new Map(shown.map(({ key }) => [key, []])),
    entriesByDay: new Map(shown.map(({ key }) => [key, []])),
    typesByDay: new Map(shown.map(({ key }) => [key, new Set()])),
    startDays: new Set(tasks.map(({ startDate }) => keyOfTime(startDate)).filter((key) => key !== null)),
  };
  const place = <T>(byDay: Map<string, T[]>, item: T, type: ContentType, span: [Date, Date] | null) => {
    if (!span) return;
    for (const { key, from, to } of shown) if (span[0] < to && span[1] >= from) byDay.get(key)?.push(item);
    for (const end of span) indices.typesByDay.get(dayKey(end))?.add(type);
  };
  for (const task of tasks) place(indices.tasksByDay, task, 'task', spanOf(task.startDate, task.dueDate));
  for (const entry of entries) {
    place(indices.entriesByDay, entry, entry.resourceType, spanOf(entry.calendarStart, entry.calendarEnd));
  }
  return indices;
}
