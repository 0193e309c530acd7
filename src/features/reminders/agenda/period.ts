/*
 * Describes the shown period as plain data and computes the next one for each action: stepping,
 * choosing a day, returning to today or changing the filter. Every function returns a new object
 * and leaves the old one untouched, so they fit into state updaters. The single filter value
 * yields both the calendar's mode and the status to filter by.
 */
import {
  addDays,
  addMonths,
  type CalendarMode,
  isSameDay,
  isSameMonth,
  startOfMonth,
} from '@/ui/calendar-days';
import type { IconName } from '@/ui/icons';
import type { StatusFilter } from './entries';

export type ReminderContentFilter = 'today' | 'week' | 'month' | 'upcoming' | 'overdue' | 'completed';

export const CONTENT_FILTERS: { key: ReminderContentFilter; icon: IconName }[] = [
  { key: 'today', icon: 'today-outline' },
  { key: 'week', icon: 'calendar-clear-outline' },
  { key: 'month', icon: 'calendar-outline' },
  { key: 'upcoming', icon: 'time-outline' },
  { key: 'overdue', icon: 'alert-circle-outline' },
  { key: 'completed', icon: 'checkmark-circle-outline' },
];

/** What the calendar shows, and from which side that slides in. */
export type Period = {
  filter: ReminderContentFilter;
  /** A day of the shown week or month. */
  anchor: Date;
  /**
   * Null means no single day is chosen, and a month then lists all its days.
   */
  selected: Date | null;
  direction: 1 | -1 | 0;
};

/**
 * The status filters count as a month, so choosing 'overdue' in a week also switches the calendar.
 */
export const modeOf = ({ filter }: Period): CalendarMode =>
  filter === 'today' || filter === 'week' ? 'week' : 'month';

export const statusFilterOf = ({ filter }: Period): StatusFilter =>
  filter === 'upcoming' || filter === 'overdue' || filter === 'completed' ? filter : null;

export const firstPeriod = (today: Date): Period => ({
  filter: 'today',
  anchor: today,
  selected: today,
  direction: 0,
});

/** A step of a week keeps the weekday selected. A step of a month deselects the day. */
export function navigate(period: Period, step: 1 | -1): Period {
  const { anchor, selected } = period;
  if (modeOf(period) === 'month') {
    // In a month the anchor is kept on the first day, so a step can't start from a 31st that the
    // next month lacks.
    return { ...period, direction: step, anchor: addMonths(anchor, step), selected: null };
  }
  // If the day was cleared, the anchor takes its place: from 4 June, a step forward selects 11
  // June.
  return {
    ...period,
    direction: step,
    anchor: addDays(anchor, 7 * step),
    selected: addDays(selected ?? anchor, 7 * step),
  };
}

/** In a month, a second press deselects the day, and a day of a neighbouring month opens that month. */
export function selectDay(period: Period, day: Date): Period {
  if (modeOf(period) === 'week') return { ...period, selected: day };
  if (isSameMonth(day, period.anchor)) {
    return { ...period, selected: isSameDay(day, period.selected) ? null : day };
  }
  // Pressing 3 July while June is shown gives direction 1 and the anchor 1 July.
  return {
    ...period,
    direction: day > period.anchor ? 1 : -1,
    anchor: startOfMonth(day),
    selected: day,
  };
}

export const showToday = (period: Period, today: Date): Period => ({
  ...period,
  direction: 0,
  anchor: modeOf(period) === 'week' ? today : startOfMonth(today),
  selected: today,
});

export function chooseFilter(period: Period, filter: ReminderContentFilter, today: Date): Period {
  const { anchor, selected } = period;
  const next = { ...period, filter, direction: 0 as const };
  if (filter === 'today') return { ...next, anchor: today, selected: today };
  if (filter === 'week') {
    // The selected day comes first, then today if its month is shown, else the anchor.
    const day = selected ?? (isSameMonth(anchor, today) ? today : anchor);
    return { ...next, anchor: day, selected: day };
  }
  // Coming from a week, the selected day decides the month; between month filters the shown month
  // stays.
  const day = modeOf(period) === 'week' ? (selected ?? today) : anchor;
  return { ...next, anchor: startOfMonth(day), selected: null };
}
