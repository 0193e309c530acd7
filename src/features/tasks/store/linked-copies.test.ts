import { expect, test } from 'vitest';
import type { Note } from '@/data/records';
import { patchLinked } from './changes';
import { addNewItems, keepClientIds } from './linked-copies';

const LOCAL = 'local:note:00000000-0000-0000-0000-000000000001';
const data = (linkedNotes: object[]) => ({
  project: { _id: 'p', name: 'Menu', linkedChecklists: [{ _id: 'c', fileName: 'Shopping' }] },
  tasks: [{ _id: 't', title: 'Soup', linkedNotes: linkedNotes as Note[] }],
});

test('notes and checklists without a server id are added, and the rest stays as the server lists it', () => {
  const waiting = { syncStatus: 'pending' };
  const changed = addNewItems(data([{ _id: 'n', title: 'Theirs' }]), {
    notes: [
      { _id: 'n', title: 'Refused', ...waiting },
      { _id: LOCAL, title: 'Made here', projectId: 'p', taskId: 't', ...waiting },
      { _id: 'other', title: 'Sent long ago', projectId: 'p' },
    ],
    checklists: [],
  });
  expect(changed.tasks[0]?.linkedNotes?.map(({ title }) => title)).toEqual(['Theirs', 'Made here']);
  expect(changed.project?.linkedChecklists).toHaveLength(1);
  expect(changed.project?.linkedNotes ?? []).toEqual([]);
});

test('an item made here keeps its name on the screen when the server sends its own copy', () => {
  const after = keepClientIds(
    data([{ _id: 'n', _clientId: 'made-here' }]),
    data([{ _id: 'n' }, { _id: 'm' }]),
  );
  expect(after.tasks[0]?.linkedNotes).toEqual([{ _id: 'n', _clientId: 'made-here' }, { _id: 'm' }]);
});

test('a new item is there once, though the server listed it before its creation was answered here', () => {
  const named = patchLinked('t', 'note', 'new', { _id: 'n' })(
    data([{ _id: 'n' }, { _id: 'm' }, { _id: 'new' }]),
  );
  expect(named.tasks[0]?.linkedNotes).toEqual([{ _id: 'm' }, { _id: 'n' }]);
});
