import { expect, test } from 'vitest';
import { bulkAssignments, peopleOnAny } from './bulk-people';

test('each item keeps its own people, with who was added and without who was taken off', () => {
  const items = [
    { _id: 'garden', assignees: [{ _id: 'ada' }, 'ben'] },
    { _id: 'recipe', resourceType: 'note' as const, sharedWith: ['cem'], assignees: ['nobody'] },
    { _id: 'list', resourceType: 'checklist' as const },
  ];
  expect(peopleOnAny(items)).toEqual(['ada', 'ben', 'cem']);
  const assigned = bulkAssignments(items, ['ada', 'cem', 'dora']);
  expect(assigned.map(({ resourceType, id, assignees }) => [resourceType, id, assignees])).toEqual([
    ['project', 'garden', ['ada', 'dora']],
    ['note', 'recipe', ['cem', 'dora']],
    ['checklist', 'list', ['dora']],
  ]);
});
