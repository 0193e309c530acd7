import type { Reminder } from '@/data/api';
import type { IsoTime } from '@/data/records';
import { occurrenceTimes, type ReminderSnoozes } from '@/data/reminders';
import { dayKey, isSameDay, isSameMonth } from '@/ui/calendar-days';

/** One occurrence of one reminder, as the screen lists it. */
export type ReminderEntry = {
  key: string;
  item: Reminder;
  /** When it is due, or until when it was put off on this device. */
  at: Date;
  /** The original due time. It identifies the occurrence, however often that is snoozed. */
  dueAt: IsoTime;
  status: string;
  overdue: boolean;
  projected: boolean;
  /** How many people it is for, and how many of them have completed it. */
  recipientCount: number;
  completedCount: number;
};

/** What the calendar shows under one day. */
export type ReminderDayMarker = { count: number; overdue: boolean; pending: boolean };

export type StatusFilter = 'upcoming' | 'overdue' | 'completed' | null;

/** All entries of the reminders, sorted by time. */
export function entriesOf(reminders: Reminder[], snoozes: ReminderSnoozes, now: number): ReminderEntry[] {
  return reminders
    .flatMap((item) => entriesOfOne(item, snoozes[item._id], now))
    .sort((a, b) => a.at.getTime() - b.at.getTime());
}

function entriesOfOne(item: Reminder, snoozedUntil: IsoTime | undefined, now: number): ReminderEntry[] {
  const valid = (item.rangeOccurrences ?? []).filter(({ at }) => !Number.isNaN(Date.parse(at)));
  const timeOf = occurrenceTimes(item, snoozedUntil);
  return valid.map((occurrence) => {
    const at = timeOf(occurrence);
    return {
      key: `${item._id}:${occurrence.id}`,
      item,
      at: new Date(at),
      dueAt: occurrence.at,
      status: occurrence.status,
      overdue: occurrence.status === 'pending' && at < now,
      projected: occurrence.projected ?? false,
      recipientCount: occurrence.recipientCount ?? item.recipientCount ?? 0,
      completedCount: occurrence.completedCount ?? item.completedCount ?? 0,
    };
  });
}

export function filterEntries(entries: ReminderEntry[], filter: StatusFilter): ReminderEntry[] {
  if (filter === 'completed') return entries.filter(({ status }) => status === 'completed');
  if (filter === 'overdue') return entries.filter(({ overdue }) => overdue);
  if (filter === 'upcoming') return entries.filter(({ status, overdue }) => status === 'pending' && !overdue);
  return entries;
}

export function markersOf(entries: ReminderEntry[]): Map<string, ReminderDayMarker> {
  const markers = new Map<string, ReminderDayMarker>();
  for (const { at, status, overdue } of entries) {
    const key = dayKey(at);
    const marker = markers.get(key) ?? { count: 0, overdue: false, pending: false };
    markers.set(key, {
      count: marker.count + 1,
      overdue: marker.overdue || overdue,
      pending: marker.pending || status === 'pending',
    });
  }
  return markers;
}

export const entriesOn = (entries: ReminderEntry[], day: Date | null): ReminderEntry[] =>
  entries.filter(({ at }) => isSameDay(at, day));

export type AgendaGroup = { key: string; date: Date; entries: ReminderEntry[] };

/** The days of a month that have entries, or the one that is selected. */
export function agendaOf(entries: ReminderEntry[], month: Date, selected: Date | null): AgendaGroup[] {
  const groups = new Map<string, AgendaGroup>();
  for (const entry of entries) {
    if (selected ? !isSameDay(entry.at, selected) : !isSameMonth(entry.at, month)) continue;
    const key = dayKey(entry.at);
    const group = groups.get(key);
    if (group) group.entries.push(entry);
    else groups.set(key, { key, date: entry.at, entries: [entry] });
  }
  return [...groups.values()];
}
