import { describe, expect, test } from 'vitest';
import type { Reminder } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { emptyData } from '@/data/app-data/scope';
import type { Task } from '@/data/records';
import { pressDay } from '@/ui/date-range/range';
import { movedToDayAfter } from '../actions/next-day';
import { applyAppData, NOTHING } from '../content/home-content';
import { reminderEntries } from '../content/reminder-entries';
import { hasTime, momentOf } from '../content/times';
import { homeSections } from './home-sections';
import { projectAccent } from './place';
import { checklistProgress, linksByTask } from './task-links';

const at = (day: number, hour = 0, minute = 0) => new Date(2026, 2, day, hour, minute);
const task = (title: string, due: Date | null, fields: Partial<Task> = {}): Task => ({
  _id: title,
  title,
  status: 'todo',
  dueDate: due?.toISOString(),
  ...fields,
});
const titles = (items: readonly { title?: string }[]) => items.map(({ title }) => title);

describe('sections', () => {
  const tasks = [
    task('late', at(10, 23, 59)),
    task('untimed', at(11)),
    task('done', at(11, 8), { status: 'done' }),
    task('just done', at(11, 9), { status: 'done' }),
    task('morning', at(11, 10)),
    task('afternoon', at(11, 15)),
    task('next week', at(18, 9)),
    task('too far', at(19, 9)),
    task('some day', null),
  ];
  const reminders = reminderEntries(
    [
      {
        _id: 'r',
        title: 'ring',
        rangeOccurrences: [{ id: 'o', at: at(11, 10).toISOString(), status: 'pending' }],
      },
    ],
    {},
  );
  const content = { ...NOTHING, tasks, reminders };

  test('the day at 12:30', () => {
    const sections = homeSections(content, [], new Set(['just done']), at(11, 12, 30));
    expect(titles(sections.overdue)).toEqual(['late']);
    expect(titles(sections.timeline)).toEqual(['untimed', 'just done', 'morning', 'ring', 'afternoon']);
    expect(sections.nowIndex).toBe(4);
    expect(titles(sections.completed)).toEqual(['done']);
    expect(sections).toMatchObject({ openTaskCount: 3, reminderCount: 1, totalCount: 6 });
    expect(sections.days.map(({ items }) => items.length)).toEqual([0, 0, 0, 0, 0, 0, 1]);
  });

  test('a locked project stands once on each day with open tasks, and counts as one', () => {
    const inside = { projectId: 'p', projectName: 'Shop' };
    const locked = [
      task('secret', at(9), inside),
      task('secret', at(10), inside),
      task('secret', at(11, 9), inside),
      task('secret', at(11, 10), inside),
      task('secret', at(12), { ...inside, status: 'done' }),
      task('secret', at(13), inside),
    ];
    const sections = homeSections(NOTHING, locked, new Set(), at(11, 12));
    const { overdue, timeline, days } = sections;
    expect([overdue, timeline, ...days.map(({ items }) => items)].map(titles)).toEqual([
      ['Shop'],
      ['Shop'],
      ...[[], ['Shop'], [], [], [], [], []],
    ]);
    expect(sections).toMatchObject({ openTaskCount: 1, totalCount: 1, nowIndex: -1 });
    expect(JSON.stringify(sections)).not.toContain('secret');
  });

  test('after its last item', () => {
    expect(homeSections(content, [], new Set(), at(11, 16)).nowIndex).toBe(-1);
  });
});

test('each task stands once, at its first place and with its project, unless that was put away', () => {
  const data: AppData = {
    ...emptyData(),
    assignedTasks: [task('a', null), task('gone', null, { isDeleted: true }), task('b', null)],
    tasksByProject: {
      p: [task('c', null, { isDeleted: true }), task('a', null, { status: 'doing' })],
      old: [task('over', null)],
    },
    projects: [{ _id: 'p', name: 'Shop' }],
    archivedProjects: [{ _id: 'old', name: 'Old shop' }],
  };
  const { tasks } = applyAppData(data)(NOTHING);
  expect(titles(tasks)).toEqual(['a', 'b', 'c']);
  expect(tasks[0]).toMatchObject({ projectId: 'p', projectName: 'Shop', status: 'doing' });
});

test('one occurrence of a reminder that was put off moves, and hidden ones are left out', () => {
  const occurrence = (hour: number, status: string) => ({
    id: `${hour}`,
    at: at(11, hour).toISOString(),
    status,
  });
  const rangeOccurrences = [
    occurrence(8, 'completed'),
    occurrence(9, 'pending'),
    occurrence(14, 'pending'),
    occurrence(15, 'cancelled'),
    occurrence(16, 'missed'),
  ];
  const reminder = { _id: 'r', title: 'ring', rangeOccurrences } as Reminder;
  const until = at(11, 10, 30).toISOString();
  const entries = reminderEntries([reminder, { _id: 'dateless', title: '' }], { r: until });
  expect(entries.map(({ _key, _date, _done }) => [_key, new Date(_date), _done])).toEqual([
    ['r:8', at(11, 8), true],
    ['r:9', at(11, 10, 30), false],
    ['r:14', at(11, 14), false],
  ]);
  expect(entries[1]?._dueAt).toBe(at(11, 9).toISOString());
});

test('a task moves by the one date that it stands under, and keeps its time of day', () => {
  const both = task('both', at(11, 14, 30), { startDate: at(9, 9).toISOString() });
  expect(movedToDayAfter(both, at(11, 12))).toEqual({ dueDate: at(12, 14, 30).toISOString() });
  const started = task('started', null, { startDate: at(14, 9, 15).toISOString() });
  expect(movedToDayAfter(started, at(14, 9, 15))).toEqual({ startDate: at(15, 9, 15).toISOString() });
});

test('a day that was picked for a task has no time, and still none once the task is moved', () => {
  const picked = task('picked', pressDay({ start: at(11, 9), end: at(11, 9) }, 'end', '2026-03-12').end);
  const moved = { ...picked, ...movedToDayAfter(picked, at(12)) };
  const named = task('named', at(12, 12));
  const { days } = homeSections({ ...NOTHING, tasks: [named, picked, moved] }, [], new Set(), at(11, 9));
  const shown = days.slice(0, 2).map(({ items }) => items.map(({ _date }) => hasTime(_date)));
  expect(shown).toEqual([[false, true], [false]]);
});

test.each([
  [4, 'night'],
  [5, 'morning'],
  [12, 'day'],
  [18, 'evening'],
])('%i o’clock is %s', (hour, moment) => {
  expect(momentOf(at(11, hour))).toBe(moment);
  if (hour > 4) expect(momentOf(at(11, hour - 1, 59))).not.toBe(moment);
});

test('what is linked to a task is listed once, with its progress', () => {
  const linked = task('t', null, { linkedChecklists: [{ _id: 'c', fileName: 'Old', done: 1, total: 2 }] });
  const links = linksByTask({
    tasks: [linked],
    notes: [{ _id: 'n', title: 'Note', taskId: { _id: 't' } }],
    checklists: [{ _id: 'c', fileName: 'New', taskId: 't', items: [{ _id: 'i', text: 'x', done: true }] }],
  }).get('t');
  expect([links?.notes.length, links?.checklists.length]).toEqual([1, 1]);
  expect(checklistProgress(links!.checklists[0]!)).toEqual({ done: 1, total: 1, unfinished: false });
  expect(checklistProgress({ done: 2, total: 5 })).toEqual({ done: 2, total: 5, unfinished: true });
  expect(checklistProgress({})).toEqual({ done: 0, total: 0, unfinished: false });
});

test('the work of one company has one colour', () => {
  const personal = '#6F8FA3';
  expect([projectAccent(), projectAccent({ workspaceId: 'abc', workspaceType: 'PERSONAL' })]).toEqual([
    personal,
    personal,
  ]);
  expect(projectAccent({ workspaceId: 'abc' })).toBe('#6F948A');
  expect(projectAccent({ workspaceId: { _id: 'abc', type: 'company' } as object })).toBe('#6F948A');
});
