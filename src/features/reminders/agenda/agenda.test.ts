/*
 * Checks the date logic of the agenda without rendering anything: snoozes, filters, markers, day
 * groups, the line of the present and moves of the calendar. Dates are built from local parts
 * around one fixed moment, which is passed in as now, so the results don't depend on when the
 * tests run. Small helpers turn entries, groups and periods into short strings or arrays to
 * compare.
 */
import { expect, test } from 'vitest';
import type { Reminder } from '@/data/api';
import { dayKey, monthGrid, visibleRange } from '@/ui/calendar-days';
import { agendaOf, entriesOf, filterEntries, markersOf } from './entries';
import { chooseFilter, firstPeriod, navigate, type Period, selectDay } from './period';
import { timelineOf } from './timeline';

// A Thursday, by the local clock.
const at = (hour: number, minute = 0, day = 4) => new Date(2026, 5, day, hour, minute);
/**
 * Ten past nine: pending times before it are overdue, later ones upcoming.
 */
const now = at(9, 10).getTime();

/**
 * Each row is one occurrence, pending and not projected unless stated, with its position as id.
 */
const reminder = (_id: string, ...rows: [Date, string?, boolean?][]): Reminder => ({
  _id,
  title: _id,
  rangeOccurrences: rows.map(([date, status = 'pending', projected = false], id) => ({
    id: String(id),
    at: date.toISOString(),
    status,
    projected,
  })),
});
/**
 * Prints neither the day nor leading zeros, so 'a 8:0' can be eight o'clock tomorrow and rightly
 * come after 'a 12:0'.
 */
const list = (entries: { item: Reminder; at: Date }[]) =>
  entries.map(({ item, at: date }) => `${item._id} ${date.getHours()}:${date.getMinutes()}`);

test('a snooze moves one open occurrence, and the rest stay', () => {
  const snoozes = (date: Date) => ({ a: date.toISOString() });
  const item = reminder('a', [at(9)], [at(12)], [at(8, 0, 5), 'pending', true]);
  // The snooze ends after now and moves the 9:00 occurrence, which is already due, to 10:30.
  expect(list(entriesOf([item], snoozes(at(10, 30)), now))).toEqual(['a 10:30', 'a 12:0', 'a 8:0']);
  // A snooze until 8:00 ends before the 9:00 occurrence is even due, so nothing moves.
  expect(list(entriesOf([item], snoozes(at(8)), now))).toEqual(['a 9:0', 'a 12:0', 'a 8:0']);
  // An early alert of the next one rang at eleven.
  const early = { ...item, alerts: { type: 'notification' as const, offsetsMinutes: [60, 0] } };
  // Putting the 12:00 occurrence at 11:15 would show it before it is due, and the 9:00 one must
  // not move in its place.
  expect(list(entriesOf([early], snoozes(at(11, 15)), now))).toEqual(['a 9:0', 'a 12:0', 'a 8:0']);
  // Tomorrow's rang a day early, at the same moment as today's.
  const daily = {
    ...reminder('a', [at(9)], [at(9, 0, 5)]),
    alerts: { offsetsMinutes: [0, 1440] },
  } as Reminder;
  // Both alerts rang at 9:00 today, but only today's occurrence moves; tomorrow's keeps its 9:00.
  expect(list(entriesOf([daily], snoozes(at(10)), now))).toEqual(['a 10:0', 'a 9:0']);
});

test('each filter, marker and day of the agenda takes what belongs to it', () => {
  const entries = entriesOf(
    [
      reminder('late', [at(8)], [at(8, 0, 5)]),
      reminder('done', [at(7), 'completed']),
      reminder('gone', [at(6, 0, 3), 'missed']),
    ],
    {},
    now,
  );
  // Of the two 'late' occurrences, today's 8:00 is overdue and tomorrow's is upcoming, though both
  // print alike. The missed one passes none of the three filters.
  expect(list(filterEntries(entries, 'overdue'))).toEqual(['late 8:0']);
  expect(list(filterEntries(entries, 'upcoming'))).toEqual(['late 8:0']);
  expect(list(filterEntries(entries, 'completed'))).toEqual(['done 7:0']);
  // Today counts the overdue and the completed entry together; the missed entry two lines on is
  // neither overdue nor pending.
  expect(markersOf(entries).get(dayKey(at(0)))).toEqual({ count: 2, overdue: true, pending: true });
  expect(markersOf(entries).get(dayKey(at(0, 0, 3)))).toEqual({ count: 1, overdue: false, pending: false });
  // Days 3, 4 and 5 of June hold 1, 2 and 1 entries. A selected day replaces the month, which
  // leaves one group.
  expect(agendaOf(entries, at(0, 0, 1), null).map(({ entries: { length } }) => length)).toEqual([1, 2, 1]);
  expect(agendaOf(entries, at(0, 0, 1), at(0))).toHaveLength(1);
});

test('the line of the present stands between the hours, within one, or at the end', () => {
  const lines = (...times: Date[]) => {
    const { groups, endsWithLine } = timelineOf(
      entriesOf(
        times.map((time, i) => reminder(`r${i}`, [time])),
        {},
        now,
      ),
      at(0),
      now,
    );
    return [
      ...groups.map(
        ({ hour, hasLineAbove, lineBefore }) =>
          `${hour}${hasLineAbove ? ' above' : ''}${lineBefore ? ' within' : ''}`,
      ),
      endsWithLine,
    ];
  };
  // At 9:10 the line falls before 9:40 inside the group of nine, above the group of eleven when
  // nothing is listed between, and at the end once 9:05 is the last entry. Another day gets no
  // line, even when empty.
  expect(lines(at(8, 15), at(9, 40))).toEqual(['8', '9 within', false]);
  expect(lines(at(8, 15), at(11))).toEqual(['8', '11 above', false]);
  expect(lines(at(8, 15), at(9, 5))).toEqual(['8', '9', true]);
  expect(timelineOf([], at(0, 0, 5), now).endsWithLine).toBe(false);
});

test('the calendar moves by weeks and months, and a day at its edge leads on', () => {
  const today = at(0);
  const show = ({ anchor, selected, direction }: Period) => [
    dayKey(anchor),
    selected && dayKey(selected),
    direction,
  ];
  const week = firstPeriod(today);
  expect(show(navigate(week, 1))).toEqual(['2026-06-11', '2026-06-11', 1]);
  const month = chooseFilter(week, 'month', today);
  expect(show(month)).toEqual(['2026-06-01', null, 0]);
  const chosen = selectDay(month, at(0, 0, 9));
  // The second press on 9 June deselects it and leaves the month in place.
  expect(show(selectDay(chosen, at(0, 0, 9)))).toEqual(['2026-06-01', null, 0]);
  expect(show(selectDay(month, new Date(2026, 6, 3)))).toEqual(['2026-07-01', '2026-07-03', 1]);
  expect(show(navigate(chosen, -1))).toEqual(['2026-05-01', null, -1]);
  expect(show(chooseFilter(chosen, 'week', today))).toEqual(['2026-06-09', '2026-06-09', 0]);
  // July is not the month of today, so the week opens at the anchor, 1 July, and not at today.
  expect(show(chooseFilter(navigate(month, 1), 'week', today))).toEqual(['2026-07-01', '2026-07-01', 0]);

  expect(
    monthGrid(today)
      .map((day) => day.getDay())
      .slice(0, 7),
  ).toEqual([1, 2, 3, 4, 5, 6, 0]);
  // The range includes its last day: it ends on Sunday in the hour of 23, not at Sunday's midnight
  // start.
  const { from, to } = visibleRange('week', today);
  expect([dayKey(from), dayKey(to), to.getHours()]).toEqual(['2026-06-01', '2026-06-07', 23]);
});
