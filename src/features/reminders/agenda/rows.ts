import type { AgendaGroup, ReminderEntry } from './entries';
import { timelineOf } from './timeline';

/** Long days and months are split into rows, so that only those near the viewport are rendered. */
export type ListRow =
  | { kind: 'day'; key: string; date: Date; count: number }
  | { kind: 'entry'; key: string; entry: ReminderEntry }
  | { kind: 'now'; key: string }
  | { kind: 'timed'; key: string; timed: TimedEntry };

/** An entry of a day that is shown by the hour. */
export type TimedEntry = {
  entry: ReminderEntry;
  /** Its index among the entries of the same hour. The first one shows the hour. */
  index: number;
  isLast: boolean;
  isPastHour: boolean;
  hasLineBefore: boolean;
};

export const agendaRows = (groups: AgendaGroup[]): ListRow[] =>
  groups.flatMap(({ key, date, entries }) => [
    { kind: 'day', key, date, count: entries.length },
    ...entries.map((entry) => ({ kind: 'entry' as const, key: entry.key, entry })),
  ]);

export function timelineRows(entries: ReminderEntry[], date: Date, now: number): ListRow[] {
  const { groups, endsWithLine } = timelineOf(entries, date, now);
  const line: ListRow = { kind: 'now', key: 'now' };
  const rows = groups.flatMap(({ entries: own, isPast, hasLineAbove, lineBefore }): ListRow[] => [
    ...(hasLineAbove ? [line] : []),
    ...own.map((entry, index) => ({
      kind: 'timed' as const,
      key: entry.key,
      timed: {
        entry,
        index,
        isLast: index === own.length - 1,
        isPastHour: isPast,
        hasLineBefore: entry.key === lineBefore,
      },
    })),
  ]);
  return endsWithLine ? [...rows, line] : rows;
}
