import { expect, test } from 'vitest';
import type { Task } from '@/data/records';
import { lightColors as colors } from '@/ui/theme/palettes';
import { taskDateMeta, visualState } from './look';

const today = new Date(2026, 4, 10);

const day = (date: number) => new Date(2026, 4, date, 9).toISOString();
const task = (fields: Partial<Task>): Task => ({ _id: 't', title: '', ...fields });

test.each([
  ['done', { status: 'done', reviewState: 'pending', dueDate: day(1) }],
  ['review', { status: 'doing', reviewState: 'pending', dueDate: day(1) }],
  ['revision', { reviewState: 'changes_requested', dueDate: day(1) }],
  ['overdue', { status: 'doing', dueDate: day(9) }],
  ['doing', { status: 'doing', dueDate: day(10) }],
  ['todo', { status: 'new' as 'todo', dueDate: 'soon' }],
] as const)('a task looks %s', (state, fields) => {
  expect(visualState(task(fields), today)).toBe(state);
});

test('the dates stand as one label and warn when the end is near', () => {
  const meta = (fields: Partial<Task>) => {
    const { label, titleColor } = taskDateMeta(task(fields), 'en', colors, today) ?? {};
    return [label?.replaceAll('\u00a0', ' '), titleColor];
  };
  expect(meta({ createdAt: day(1), dueDate: day(10) })).toEqual(['May 1 – May 10', colors.warning]);
  expect(meta({ startDate: day(2), createdAt: day(1), dueDate: day(9) })).toEqual([
    'May 2 – May 9',
    colors.danger,
  ]);
  expect(meta({ dueDate: day(9), status: 'done' })).toEqual(['May 9', undefined]);
  expect(meta({ startDate: 'soon' })).toEqual([undefined, undefined]);
});
