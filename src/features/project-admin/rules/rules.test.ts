/*
 * Runs the rules for filtering, approving and reminding on small made-up entries and fixed times,
 * so no result depends on the clock. The reminder texts are compared word for word, which needs
 * i18n to answer in English.
 */
import { expect, test } from 'vitest';
import type { ReviewEntry } from '@/data/api';
import { i18n } from '@/i18n';
import { approvable, matchesFilters, submissionKey } from './entries';
import { remindedText, tasksToRemind, wasRemindedLately } from './reminding';

/**
 * The given fields come last and so replace the defaults; without a kind, entryKey counts the
 * entry as a task.
 */
const entry = (fields: Partial<ReviewEntry> = {}): ReviewEntry => ({ _id: 'a', title: 'Soup', ...fields });
/**
 * An empty userId makes personKey fall back to the e-mail address, which it puts in lower case.
 */
const person = (userId: string, email = '') => ({ _id: userId, userId, email });

test.each([
  [{}, { priority: 'medium' }, true],
  [{ priority: 'low' }, { priority: 'medium' }, false],
  [{ assignees: [person('u1'), person('u2')] }, { person: 'u2' }, true],
  [{ submittedBy: person('', 'Ada@Example.com') }, { person: 'ada@example.com' }, true],
  [{ forPerson: person('u2') }, { person: 'u2', priority: 'high' }, false],
  [{ submittedBy: null }, { person: 'u2' }, false],
] as const)('an entry with %o under the filter %o', (fields, filter, isShown) => {
  // Null switches a criterion off, so a case names only what it filters by.
  const filters = { person: null, priority: null, ...filter };
  expect(matchesFilters(entry(fields as Partial<ReviewEntry>), filters)).toBe(isShown);
});

test('only what still waits as it was seen is approved, or what may have been approved already', () => {
  const waiting = (_id: string, submittedAt = '2026-03-02') => entry({ _id, submittedAt });
  const seen = ['a', 'gone', 'again', 'unanswered'].map((id) => waiting(id));
  const pending = [waiting('again', '2026-03-03'), waiting('new'), waiting('a')];
  // 'again' has a new submittedAt and thus another key than the one seen, and 'unanswered' passes
  // by this set alone.
  const approved = approvable(seen, pending, new Set([submissionKey(waiting('unanswered'))]));
  expect(approved.map(({ _id }) => _id)).toEqual(['a', 'unanswered']);
});

test('a reminder names its tasks, unless it is for everyone', () => {
  const both = [entry(), entry({ _id: 'b' })];
  expect(tasksToRemind(both, false)).toBeNull();
  expect(tasksToRemind(both, true)).toEqual(['a', 'b']);
  expect(tasksToRemind([entry()], false)).toEqual(['a']);
});

test('a task rests for a day after its reminder', () => {
  const at = Date.parse('2026-03-02T12:00:00Z');
  const reminded = (overdueRemindedAt: string) => wasRemindedLately(entry({ overdueRemindedAt }), at);
  expect(reminded('2026-03-01T13:00:00Z')).toBe(true);
  // Exactly 24 hours are no longer less than the cooldown, while the 23 hours above still are.
  expect(reminded('2026-03-01T12:00:00Z')).toBe(false);
  // Date.parse gives NaN here, and a comparison with NaN is false.
  expect(reminded('soon')).toBe(false);
});

test('what became of the reminders is told in one line', () => {
  const told = (result: Parameters<typeof remindedText>[0]) => remindedText(result, i18n.t);
  expect(told({ reminded: 5, cooldown: 0, unassigned: 2 })).toBe(
    'Reminder sent for 5 tasks · 2 have no assignee',
  );
  expect(told({ reminded: 0, cooldown: 2, unassigned: 1 })).toBe(
    'No reminder sent · 2 already reminded in the last 24 hours · 1 have no assignee',
  );
  expect(told({})).toBe('No reminder sent');
});
