import { expect, test } from 'vitest';
import type { Reminder, WorkspaceFilter } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { emptyData } from '@/data/app-data/scope';
import { dayKey, monthGrid } from '@/ui/calendar-days';
import { agendaOf, routeOfRow, rowKey } from './agenda';
import { buildCalendarEntries } from './build';
import { indexDays } from './day-indices';
import { lockedEntries } from './locked';
import { applyCurrentScope } from './scope';

const march = new Date(2026, 2, 1);
const at = (day: number, hour = 12) => new Date(2026, 2, day, hour).toISOString();
const key = (day: number) => dayKey(new Date(2026, 2, day));
const workspaces = [
  { _id: 'own', name: 'Ada', type: 'personal' as const },
  { _id: 'firm', name: 'Bakery', type: 'company' as const },
];

const texts = { workspace: 'Workspace', assignedTask: 'Assigned task' };
const build = (data: Partial<AppData>, snoozes = {}) =>
  buildCalendarEntries({ ...emptyData(), ...data }, { workspaces, snoozes, texts });
const index = ({ tasks, entries }: ReturnType<typeof build>) => indexDays(monthGrid(march), tasks, entries);

test('a task stands on all its days, whichever date comes first, and marks the ends', () => {
  const task = { _id: 't', title: 'Roof', startDate: at(9, 23), dueDate: at(5, 0) };
  const slip = { _id: 's', title: 'Slip', startDate: '0026-03-20T12:00:00.000Z', dueDate: at(10) };
  const indices = index(
    build({ tasksByProject: { p: [task, slip, { _id: 'x', title: 'Odd', dueDate: 'soon' }] } }),
  );
  const daysOf = (id: string) =>
    [...indices.tasksByDay].filter(([, tasks]) => tasks.some(({ _id }) => _id === id)).map(([day]) => day);
  expect(daysOf('t')).toEqual([5, 6, 7, 8, 9].map(key));
  expect(daysOf('x')).toEqual([]);
  // From the first day on show to the tenth.
  expect([daysOf('s')[0], daysOf('s').at(-1)]).toEqual(['2026-02-23', key(10)]);
  const marked = [...indices.typesByDay].filter(([, types]) => types.size > 0).map(([day]) => day);
  expect(marked).toEqual([5, 9, 10].map(key));
  expect([indices.startDays.has(key(9)), indices.startDays.has(key(5))]).toEqual([true, false]);
});

test('the list of a day holds open tasks before done ones, and can leave these out', () => {
  const indices = index(
    build({
      notes: [{ _id: 'n', title: 'List', createdAt: at(5) }],
      tasksByProject: {
        p: [
          { _id: '1', title: 'Done', status: 'done', dueDate: at(5) },
          { _id: '2', title: 'Open', status: 'todo', dueDate: at(5) },
        ],
      },
    }),
  );
  expect(agendaOf(key(5), indices, true).map(rowKey)).toEqual(['note-n', 'task-2', 'task-1']);
  expect(agendaOf(key(5), indices, false).map(rowKey)).toEqual(['note-n', 'task-2']);
});

test('a task is listed once; those of projects that were put away are not', () => {
  const dueDate = at(5);
  const { tasks } = build({
    projects: [{ _id: 'p', name: 'House', workspaceId: 'firm' }],
    archivedProjects: [{ _id: 'old', name: 'Old' }],
    tasksByProject: {
      p: [{ _id: '1', title: 'Roof', dueDate }],
      gone: [{ _id: '2', title: 'Gone', dueDate, isDeleted: true }],
      old: [{ _id: '3', title: 'Over', dueDate, projectId: 'old' }],
    },
    assignedTasks: [
      { _id: '1', title: 'New roof', dueDate, projectId: 'p' },
      { _id: '2', title: 'Gone', dueDate, isDeleted: false },
      { _id: '4', title: 'Elsewhere', dueDate, projectId: 'unknown' },
    ],
  });
  expect(tasks.map(({ title, projectName, workspaceName }) => [title, projectName, workspaceName])).toEqual([
    ['New roof', 'House', 'Bakery'],
    ['Elsewhere', 'Assigned task', null],
  ]);
});

test('a locked project stands once on each day with open tasks, by its name alone', () => {
  const inside = { projectId: 'p', title: 'Secret' };
  const { tasks } = build({
    projects: [{ _id: 'p', name: 'House', workspaceId: 'firm' }],
    tasksByProject: {
      p: [
        { ...inside, _id: '1', startDate: at(5), dueDate: at(7) },
        { ...inside, _id: '2', startDate: at(8), dueDate: at(6) },
        { ...inside, _id: '3', dueDate: at(8, 23) },
        { ...inside, _id: '4', dueDate: at(10) },
        { ...inside, _id: '5', dueDate: at(12), status: 'done' },
      ],
    },
  });
  const indices = index({ tasks: [], entries: lockedEntries(tasks) });
  const rows = [...indices.entriesByDay].filter(([, entries]) => entries.length > 0);
  expect(rows.map(([day, entries]) => [day, ...entries.map(({ name }) => name)])).toEqual(
    [5, 6, 7, 8, 10].map((day) => [key(day), 'House']),
  );
  const marked = [...indices.typesByDay].filter(([, types]) => types.size > 0).map(([day]) => day);
  expect(marked).toEqual([5, 6, 7, 8, 10].map(key));
  expect(JSON.stringify(rows)).not.toContain('Secret');
  expect(routeOfRow(rows[0]![1][0]!)).toEqual({
    pathname: '/tasks/[id]',
    params: { id: 'p', name: 'House' },
  });
});

const reminder = (_id: string, fields: Partial<Reminder>): Reminder => ({
  _id,
  title: `Reminder ${_id}`,
  timing: { mode: 'absolute', absolute: at(5) },
  source: { type: 'note', id: 'n' },
  ...fields,
});

test('a reminder stands for what it is about, at the time it was put off to', () => {
  const { entries } = build(
    {
      notes: [
        { _id: 'n', title: 'List', projectId: 'p' },
        { _id: 'shared', title: 'Alone', projectId: 'hidden', projectName: '' },
      ],
      reminders: [
        reminder('1', { source: { type: 'note', id: 'shared' } }),
        reminder('2', {}),
        reminder('3', { source: { type: 'checklistItem', id: 'c', itemId: 'i' } }),
        reminder('4', { source: { type: 'subtask', id: 't' } }),
        reminder('5', { source: null }),
        reminder('6', { status: 'Canceled' as 'cancelled' }),
        reminder('7', { timing: { mode: 'sourceRelative', absolute: at(5) } }),
      ],
    },
    { 2: at(7), 7: at(7) },
  );
  expect(entries.map((entry) => [rowKey(entry), entry.title, entry.calendarStart])).toEqual([
    ['reminder-1', 'Alone', at(5)],
    ['reminder-2', 'List', at(7)],
    ['reminder-3', 'Reminder 3', at(5)],
    ['reminder-4', 'Reminder 4', at(5)],
  ]);
  expect(entries.map(routeOfRow)).toEqual([
    { pathname: '/blank-note', params: { id: 'shared' } },
    { pathname: '/tasks/[id]', params: { id: 'p', resource: 'note:n' } },
    { pathname: '/checklist', params: { id: 'c' } },
    { pathname: '/task-detail/[taskId]', params: { taskId: 't' } },
  ]);
});

test('a reminder stands on the first day on which it rings, whenever it was set or an early alert put off', () => {
  const timing = { mode: 'absolute' as const, absolute: at(7) };
  const { entries } = build(
    {
      reminders: [
        // A Saturday.
        reminder('1', { timing, recurrence: { frequency: 'weekdays' } }),
        reminder('2', { timing, recurrence: { frequency: 'lastDay' } }),
        reminder('3', { timing }),
      ],
    },
    { 3: at(6) },
  );
  expect(entries.map(({ calendarStart }) => calendarStart)).toEqual([at(9), at(31), at(7)]);
});

test.each<[string, WorkspaceFilter, string]>([
  ['everything', { id: 'all', type: 'all', label: '' }, 'own none firm task:firm task:none task:stranger'],
  ['a company', { id: 'firm', type: 'company', label: '' }, 'firm task:firm'],
  ['the personal space', { id: 'x', type: 'personal', workspaceId: 'own', label: '' }, 'own'],
  ['a personal space without an id', { id: 'personal', type: 'personal', label: '' }, 'own none task:none'],
])('%s shows its part', (_, filter, shown) => {
  const data = applyCurrentScope(
    {
      ...emptyData(),
      projects: [{ _id: 'p', name: 'House', workspaceId: 'firm' }],
      notes: [
        { _id: 'own', title: '', workspaceId: 'own' },
        { _id: 'none', title: '' },
        { _id: 'firm', title: '', workspaceId: { _id: 'firm' } },
      ],
      tasksByProject: { p: [{ _id: 'task:firm', title: '' }] },
      assignedTasks: [
        { _id: 'task:none', title: '' },
        { _id: 'task:stranger', title: '', projectId: 'unknown' },
      ],
    },
    filter,
    workspaces,
  );
  const tasks = [...Object.values(data.tasksByProject).flat(), ...data.assignedTasks];
  expect([...data.notes, ...tasks].map(({ _id }) => _id).join(' ')).toBe(shown);
});
