/*
 * Checks the reminder functions through their index, on a simulated device whose clock starts at
 * nine and is moved by hand. Times are written as distances from nine. Choices between occurrences
 * or reminders are checked on plain objects; completions run against a replaced `device.fetch`,
 * and the tests look at the outcome and at what was sent. Steps within a test build on each other,
 * since stored snoozes, dismissals and queued answers carry over to the next step.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import type { Reminder, ReminderOccurrence } from '../api';
import { addLocalReminderNotification, getReminderBadge } from '../badges';
import * as reminders from './index';

const nine = Date.parse('2026-06-04T09:00:00.000Z');
const minute = 60_000;
const hour = 60 * minute;
const iso = (offset: number) => new Date(nine + offset).toISOString();

beforeEach(() => {
  vi.useFakeTimers({ now: nine });
  device.erase();
});
afterEach(() => vi.useRealTimers());

const occurrence = (_id: string, offset: number, fields: Partial<ReminderOccurrence> = {}) => ({
  _id,
  scheduledAt: iso(offset),
  effectiveStatus: 'pending' as const,
  ...fields,
});

describe('the occurrence that an action applies to', () => {
  // `due` is a distance from nine, so 0 asks for the occurrence at nine, while undefined asks
  // without a due time.
  const pick = (rows: ReminderOccurrence[], due?: number) =>
    reminders.currentOccurrence(rows, due === undefined ? null : nine + due)?._id ?? null;
  const done = { effectiveStatus: 'completed' as const };

  // With a due time, rows more than 12 hours away drop out first: tomorrow's is 24 hours off and
  // the moved one 72. Today's completed row is then the nearest but not actionable, which gives
  // null instead of a second choice. Rows at -1 and +1 hour are equally far, and the first stays
  // because only a smaller distance replaces it.
  test.each<[string, ReminderOccurrence[], number | undefined, string | null]>([
    ['the one that is due', [occurrence('past', -hour), occurrence('next', hour)], undefined, 'past'],
    ['else the next', [occurrence('later', 2 * hour), occurrence('next', hour)], undefined, 'next'],
    [
      'put off counts at its new time',
      [occurrence('a', -hour, { myRecipient: { snoozedUntil: iso(hour) } }), occurrence('b', minute)],
      undefined,
      'b',
    ],
    ['of two equally far the first', [occurrence('a', -hour), occurrence('b', hour)], 0, 'a'],
    [
      'never tomorrow when today is done',
      [occurrence('today', 0, done), occurrence('tomorrow', 24 * hour)],
      0,
      null,
    ],
    ['never one that was moved to another day', [occurrence('moved', 72 * hour)], 0, null],
    [
      'the server decides where it does',
      [occurrence('a', 0, { canComplete: false }), occurrence('b', hour, { ...done, canComplete: true })],
      undefined,
      'b',
    ],
    ['none without a time', [occurrence('a', 0, { scheduledAt: '' })], undefined, null],
  ])('%s', (_name, rows, due, expected) => expect(pick(rows, due)).toBe(expected));

  // A revision of 0 is a real value, so the fallback to the occurrence's own revision may happen
  // only for null or undefined.
  test('goes with the revision of the user, 0 included', () => {
    const row = { ...occurrence('a', 0), revision: 4, __v: 5 };
    expect(reminders.recipientRevision({ ...row, myRecipient: { revision: 0 } })).toBe(0);
    expect(reminders.recipientRevision({ ...row, myRecipient: null })).toBe(4);
  });
});

test('the first occurrence is the first matching day, not the day that was picked', () => {
  const first = (frequency: string, absolute: string) => {
    const timing = { mode: 'absolute' as const, absolute, timeZone: 'Europe/Warsaw' };
    const at = reminders.firstOccurrenceAt({ timing, recurrence: { frequency } });
    // Cut to the minute, as the seconds of the picked time are kept: 07:30:45 comes back unchanged
    // when the picked day already matches.
    return at && new Date(at).toISOString().slice(0, 16);
  };
  expect(first('once', '2026-06-06T07:30:45.000Z')).toBe('2026-06-06T07:30');
  // 6 June 2026 is a Saturday, weekday 5 when Monday is 0, so 7 - 5 = 2 days are added.
  expect(first('weekdays', '2026-06-06T07:30:00.000Z')).toBe('2026-06-08T07:30');
  // The clock goes back before the end of that month.
  expect(first('lastDay', '2026-10-03T07:30:00.000Z')).toBe('2026-10-31T08:30');
  // That day the clock skips half past two.
  expect(first('lastDay', '2030-03-05T01:30:00.000Z')).toBe('2030-03-31T01:30');
  // May ends on a Sunday, which makes Friday the 29th its last working day. That is before the
  // picked 30th, so June's is taken, a Tuesday.
  expect(first('lastBusinessDay', '2026-05-30T07:30:00.000Z')).toBe('2026-06-30T07:30');
});

test('a mark speaks of what is overdue, else of what comes next', () => {
  const reminder = (fields: Partial<Reminder>) => fields as Reminder;
  const state = (fields: Partial<Reminder>) => reminders.reminderIndicatorState(reminder(fields));
  // Without a status of the user's own, an active reminder still counts as open.
  expect(state({ status: 'active' })).toBe('upcoming');
  expect(state({ status: 'active', myStatus: 'completed' })).toBeNull();
  expect(state({ status: 'cancelled', myStatus: 'pending' })).toBeNull();

  // Having no next time, this one sorts behind every dated reminder, though it comes first in the
  // list.
  const far = reminder({ _id: 'far', status: 'active' });
  const soon = reminder({ _id: 'soon', status: 'active', nextOccurrenceAt: iso(hour) });
  const late = reminder({ _id: 'late', myStatus: 'pending', isOverdue: true });
  expect(reminders.pickIndicatorReminder([far, soon])?.reminder._id).toBe('soon');
  // Being overdue wins over list order and over the missing time.
  expect(reminders.pickIndicatorReminder([soon, late])).toEqual({ reminder: late, state: 'overdue' });
});

test('the device remembers what was put off and put aside, for a while', async () => {
  const heard: unknown[] = [];
  reminders.subscribeReminderSnoozes((...change) => heard.push(change));
  // Both saves start before either has finished, and neither may lose the other's entry.
  await Promise.all([
    reminders.saveReminderSnooze('a', iso(0)),
    reminders.saveReminderSnooze('b', iso(hour)),
  ]);
  // The snooze of `a` ended at nine and is kept for an hour after that: still there at 59 minutes,
  // gone at 61. That of `b` ends at ten, so it outlasts both reads.
  vi.setSystemTime(nine + 59 * minute);
  expect(await reminders.getReminderSnoozes()).toEqual({ a: iso(0), b: iso(hour) });
  vi.setSystemTime(nine + 61 * minute);
  expect(await reminders.getReminderSnoozes()).toEqual({ b: iso(hour) });
  // No alert is scheduled for the end of this snooze, so ending the alerts forgets it too.
  await reminders.endReminderAlerts('b');
  expect(await reminders.getReminderSnooze('b')).toBeNull();
  // The expiry of `a` is not announced; listeners hear of saved and removed snoozes.
  expect(heard).toEqual([
    ['a', iso(0)],
    ['b', iso(hour)],
    ['b', null],
  ]);

  await reminders.dismissReminderOccurrence('a', nine);
  // An empty id is ignored, which the count of one key below confirms.
  await reminders.dismissReminderOccurrence('', nine);
  const isDismissed = async () =>
    reminders.isReminderOccurrenceDismissed(await reminders.getReminderDismissals(), 'a', nine);
  expect(await isDismissed()).toBe(true);
  expect(Object.keys(await reminders.getReminderDismissals())).toHaveLength(1);
  vi.setSystemTime(nine + 31 * 24 * hour);
  expect(await isDismissed()).toBe(false);

  // Unreadable stored text counts as no snoozes instead of making the read fail.
  device.keyValues.set('reminder_snoozes_v1', 'broken');
  expect(await reminders.getReminderSnoozes()).toEqual({});
});

test('an occurrence that changed in between is fetched and tried once more', async () => {
  // The first completion uses up 409 and 200, the second both remaining 409s: a conflict is
  // retried once, then thrown.
  const answers = [409, 200, 409, 409];
  device.fetch = async (url) => {
    if (!url.endsWith('/complete')) return Response.json({ items: [occurrence('today', 0)] });
    const status = answers.shift()!;
    return Response.json({ message: 'Changed', code: 'REVISION_CONFLICT' }, { status });
  };
  expect(await reminders.completeReminder('r', nine)).toBe('completed');
  await expect(reminders.completeReminder('r', nine)).rejects.toThrow('Changed');
});

test('an occurrence that is gone is not taken for the next one, however near that has come', async () => {
  const sent: string[] = [];
  device.fetch = async (url) => {
    if (url.endsWith('/complete')) sent.push(url);
    return Response.json({ items: [occurrence('tomorrow', 0)] });
  };
  // The listed occurrence is due at exactly the requested time, so only the id passed along can
  // tell that it is another one.
  expect(await reminders.completeReminder('r', nine, 'today')).toBe('nothingOpen');
  expect(sent).toEqual([]);
  expect(await reminders.completeReminder('r', nine, 'tomorrow')).toBe('completed');
});

test('a completed reminder leaves nothing unread, neither here nor on the server', async () => {
  const told = { _id: 'n', type: 'reminder', data: { reminderId: 'r' } };
  // One answer serves every request, so it holds the occurrence along with a notification for each
  // of two reminders. Only `n` belongs to the completed one.
  const items = [occurrence('today', 0), told, { ...told, _id: 'm', data: { reminderId: 'other' } }];
  const marked: unknown[] = [];
  device.fetch = async (_url, request) => {
    if (request?.method === 'PATCH') marked.push(JSON.parse(String(request.body)));
    return Response.json({ items });
  };
  // Makes four local notifications, two for each reminder. Completing `r` clears both of its own,
  // also the one due an hour later, and leaves a badge of 2.
  for (const _id of ['r', 'other']) {
    for (const due of [0, hour])
      await addLocalReminderNotification({ _id, timing: { absolute: iso(due) } } as Reminder, '');
  }
  await reminders.completeReminder('r', nine);
  await vi.waitFor(() => expect(marked).toEqual([{ id: 'n' }]));
  expect(getReminderBadge()).toBe(2);
});
