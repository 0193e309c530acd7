import { expect, test } from 'vitest';
import { i18n } from '@/i18n/instance';
import { changeText, type FieldChange } from './change-text';

const words = { t: i18n.getFixedT('en'), locale: 'en-US' };

test.each<[FieldChange, string]>([
  [{ field: 'item:1', before: 'Walnuts' }, 'Removed item: Walnuts'],
  [{ field: 'item:1', before: 'Walnuts', after: 'Hazelnuts' }, 'Item: Walnuts → Hazelnuts'],
  [{ field: 'done:1', after: { done: true, text: 'Walnuts' } }, 'Checked item: Walnuts'],
  [{ field: 'done:1', before: { text: 'Walnuts' }, after: { done: false } }, 'Unchecked item: Walnuts'],
  [{ field: 'added', after: 'Pears' }, 'Added item: Pears'],
  [{ field: 'content' }, 'Content edited'],
  [
    { field: 'assignees', before: ['Olivia', 'Marek'], after: ['Marek', 'Deniz'] },
    'Assignees: +Deniz, −Olivia',
  ],
  [{ field: 'team', before: ['Oven'], after: ['Oven'] }, 'Team: Oven'],
  [{ field: 'images', after: 3 }, 'Images: 0 → 3'],
  [{ field: 'parent', before: null, after: 'Test bakes' }, 'Parent task: Top level → Test bakes'],
  [{ field: 'status', before: 'todo', after: 'done' }, 'Status: To do → Completed'],
  [{ field: 'dueDate', before: '', after: '2026-03-05T12:00:00Z' }, 'Due: — → Mar 5'],
  [{ field: 'dueDate', before: 'soon', after: null }, 'Due: soon → —'],
  [{ field: 'constructor', before: false, after: 0 }, 'constructor: false → 0'],
])('%o reads %j', (change, text) => {
  expect(changeText(change, words)).toBe(text);
});
