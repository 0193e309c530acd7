/*
 * Checks how the list sorts, groups and dates notifications. All cases use fixed local times and
 * pass the current time in, so the results don't depend on when they run. The edges of days are
 * met to the minute, as that is where sections and wording change.
 */
import { expect, test } from 'vitest';
import { i18n } from '@/i18n';
import { type ListedNotification, notificationCategory } from './category';
import { NOTIFICATION_FILTERS } from './filters';
import { relativeTime } from './relative-time';
import { buildNotificationSections } from './sections';

const noon = new Date(2026, 2, 18, 12).getTime();
const minute = 60_000;
const day = 24 * 60 * minute;
/**
 * The default type matches no filter's pattern, so the category comes from the fields a case adds.
 */
const item = (fields: Partial<ListedNotification>): ListedNotification => ({
  _id: 'n',
  type: 'task_extended',
  createdAt: new Date(noon).toISOString(),
  ...fields,
});

test.each<[string, string, Partial<ListedNotification>]>([
  ['reminder', 'reminders', { localReminder: true, type: 'reminder' }],
  ['message', 'messages', { type: 'comment_created', resourceType: 'task' }],
  ['message', 'messages', { data: { url: '/chat/8' } }],
  ['invitation', 'assignments', { type: 'team_added' }],
  ['task', 'assignments', { type: 'task_shared_with_you', resourceType: 'task' }],
  ['task', 'updates', { resourceType: 'subtask' }],
  ['checklist', 'updates', { resourceType: 'checklistItem' }],
  ['other', '', { resourceType: 'constructor' }],
])('a %s shows under "%s": %o', (category, filter, fields) => {
  // Marked as read, or the `unread` filter would match too.
  const shown = item({ ...fields, readAt: 'then' });
  expect(notificationCategory(shown)).toBe(category);
  const matching = NOTIFICATION_FILTERS.filter(({ match }) => match(shown)).map(({ key }) => key);
  expect(matching).toEqual(['all', ...(filter ? [filter] : [])]);
});

test('one day gives one group for each subject', () => {
  const about = (_id: string, ago: number, resourceId?: string) =>
    item({
      _id,
      resourceId,
      createdAt: new Date(noon - ago).toISOString(),
      readAt: _id === 'b' ? null : 'then',
    });
  // Counted back from noon, this is the very start of today: `c` still belongs to today, and `d`,
  // a minute older, to yesterday. Six days further back, `e` is the last of this week.
  const midnight = 12 * 60 * minute;
  const sections = buildNotificationSections(
    [
      about('a', 0, 'roof'),
      about('b', minute, 'roof'),
      about('c', midnight),
      about('d', midnight + minute, 'roof'),
      about('e', midnight + 6 * day, 'roof'),
      about('f', midnight + 6 * day + minute),
      item({ _id: 'g', createdAt: 'once' }),
    ],
    noon,
  );
  // Each card becomes its ids in one string, so `ab` means that two notifications share a card.
  const told = sections.map(({ key, data }) => [
    key,
    data.map(({ items }) => items.map(({ _id }) => _id).join('')),
  ]);
  expect(told).toEqual([
    ['today', ['ab', 'c']],
    ['yesterday', ['d']],
    ['thisWeek', ['e']],
    ['older', ['f', 'g']],
  ]);
  // `b` alone makes the first card unread, although the newer `a` was read.
  expect(sections[0]?.data.map(({ unread }) => unread)).toEqual([true, false]);
});

test.each([
  [-5, 'Just now'],
  [59, '59 min ago'],
  [61, '1 h ago'],
  [13 * 60, 'Yesterday 11:00 PM'],
  [37 * 60, 'Mar 16, 11:00 PM'],
])('%i minutes ago', (minutes, text) => {
  const date = new Date(noon - minutes * minute).toISOString();
  expect(relativeTime(date, i18n.t, 'en', noon)).toBe(text);
});

// Where clocks change on the Sunday before, that day has 23 or 25 hours. Going back a fixed 24
// hours from Monday's midnight would reach 23:00 on Saturday in spring, and only 01:00 on Sunday
// in autumn, putting both dates in the wrong section.
test.each([
  ['spring', new Date(2026, 2, 30, 12), new Date(2026, 2, 28, 23, 30), 'thisWeek', 'Mar 28, 11:30 PM'],
  ['autumn', new Date(2026, 9, 26, 12), new Date(2026, 9, 25, 0, 30), 'yesterday', 'Yesterday 12:30 AM'],
])('after the clocks change in %s, yesterday is still the day before', (_, monday, date, section, text) => {
  const createdAt = date.toISOString();
  expect(buildNotificationSections([item({ createdAt })], monday.getTime())[0]?.key).toBe(section);
  expect(relativeTime(createdAt, i18n.t, 'en', monday.getTime())).toBe(text);
});
