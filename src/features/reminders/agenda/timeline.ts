import { isSameDay } from '@/ui/calendar-days';
import type { ReminderEntry } from './entries';

type HourGroup = {
  hour: number;
  entries: ReminderEntry[];
  isPast: boolean;
  /** Where the line for the current time goes: above this hour, or before the entry with this key. */
  hasLineAbove: boolean;
  lineBefore: string | null;
};

export type Timeline = { groups: HourGroup[]; endsWithLine: boolean };

/** The entries of one day by hour, with the place of the line for the current time. */
export function timelineOf(entries: ReminderEntry[], date: Date, now: number): Timeline {
  const time = new Date(now);
  const isToday = isSameDay(date, time);
  const next = isToday ? entries.find(({ at }) => at > time) : undefined;
  const byHour = new Map<number, ReminderEntry[]>();
  for (const entry of entries) {
    const hour = entry.at.getHours();
    byHour.set(hour, [...(byHour.get(hour) ?? []), entry]);
  }
  const groups = [...byHour]
    .sort(([a], [b]) => a - b)
    .map(([hour, own]) => {
      const hasLineAbove = own[0] === next && hour > time.getHours();
      const holdsNext = next !== undefined && own.includes(next) && !hasLineAbove;
      return {
        hour,
        entries: own,
        isPast: isToday && hour < time.getHours(),
        hasLineAbove: next !== undefined && hasLineAbove,
        lineBefore: holdsNext ? next.key : null,
      };
    });
  return { groups, endsWithLine: isToday && !next };
}
