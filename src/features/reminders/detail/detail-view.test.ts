import { expect, test } from 'vitest';
import type { Reminder, ReminderOccurrence } from '@/data/api';
import { detailView, sourceRoute, timeSince } from './detail-view';

const now = Date.parse('2026-06-04T12:00:00.000Z');
const minute = 60_000;
const iso = (minutes: number) => new Date(now + minutes * minute).toISOString();

test('how long ago is told in the largest unit that is full when rounded', () => {
  const ago = (minutes: number) => Object.values(timeSince(now - minutes * minute, now)).join(' ');
  expect([0.5, 59.4, 59.5, 23.4 * 60, 23.5 * 60].map(ago)).toEqual([
    'minutes 1',
    'minutes 59',
    'hours 1',
    'hours 23',
    'days 1',
  ]);
});

test('what can be done follows the state of the occurrence and the rights of the user', () => {
  const reminder = { _id: 'r', createdByUserId: 'me', alerts: { allowSnooze: true } } as Reminder;
  const occurrence = (fields: Partial<ReminderOccurrence>): ReminderOccurrence => ({
    _id: 'o',
    scheduledAt: iso(-60),
    effectiveStatus: 'pending',
    ...fields,
  });
  const view = (
    userId: string,
    fields: Partial<ReminderOccurrence> = {},
    snoozedUntil: string | null = null,
  ) => {
    const { state, needsNewTime, canSnooze, canComplete } = detailView(
      { reminder, occurrences: [occurrence(fields)], chosen: null, snoozedUntil },
      userId,
      now,
    );
    return [state, needsNewTime && 'reschedule', canSnooze && 'snooze', canComplete && 'complete']
      .filter(Boolean)
      .join(' ');
  };
  expect(view('me')).toBe('overdue reschedule complete');
  expect(view('other')).toBe('overdue snooze complete');
  expect(view('me', {}, iso(10))).toBe('snooze complete');
  // A snooze that ended before this occurrence was due belongs to an earlier one.
  expect(view('me', {}, iso(-90))).toBe('overdue reschedule complete');
  // An early alert was put off, here or on another device: the occurrence is still to come.
  const early = { scheduledAt: iso(60), myRecipient: { snoozedUntil: iso(-10) } };
  expect(view('me', early, iso(-10))).toBe('snooze complete');
  expect(view('me', { effectiveStatus: 'missed' })).toBe('missed reschedule');
});

test.each([
  ['today', { id: 'today', status: 'pending' }, 'today 30 complete snooze'],
  ['one that is done', { id: 'done', status: 'completed' }, 'none 30'],
  ['one that nobody has completed in time', { id: 'missed', status: 'missed' }, 'none 30 missed'],
  ['one that is still to be made', { id: 'at-1', status: 'pending', projected: true }, 'none 30'],
])('the screen speaks of the occurrence that was chosen: %s', (_name, chosen, expected) => {
  const occurrences: ReminderOccurrence[] = [
    { _id: 'late', scheduledAt: iso(-600), effectiveStatus: 'pending' },
    { _id: 'done', scheduledAt: iso(30), effectiveStatus: 'completed' },
    { _id: 'missed', scheduledAt: iso(30), effectiveStatus: 'missed' },
    { _id: 'today', scheduledAt: iso(30), effectiveStatus: 'pending' },
  ];
  const reminder = { _id: 'r', createdByUserId: 'me', alerts: { allowSnooze: true } } as Reminder;
  const view = detailView(
    { reminder, occurrences, chosen: { ...chosen, at: iso(30) }, snoozedUntil: null },
    'me',
    now,
  );
  const { current, dueAt, state, canComplete, canSnooze } = view;
  const words = [state, canComplete && 'complete', canSnooze && 'snooze'].filter(Boolean);
  expect([current?._id ?? 'none', (dueAt - now) / minute, ...words].join(' ')).toBe(expected);
});

test('the way to the source never leaves the app', () => {
  expect(sourceRoute({ type: 'subtask', id: '../x?y' })).toBe('/task-detail/..%2Fx%3Fy');
  expect(sourceRoute({ type: 'checklistItem', id: 'c', itemId: 'i' })).toBe('/checklist?id=c');
});
