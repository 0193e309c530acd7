import { expect, test } from 'vitest';
import type { Checklist, Note } from '@/data/records';
import { patchLinked } from './changes';
import { applyPendingItems, keepClientIds } from './linked-copies';

const LOCAL = 'local:note:00000000-0000-0000-0000-000000000001';
const data = (linkedNotes: object[]) => ({
  project: { _id: 'p', name: 'Menu', linkedChecklists: [{ _id: 'c', fileName: 'Shopping' }] },
  tasks: [{ _id: 't', title: 'Soup', linkedNotes: linkedNotes as Note[] }],
});

test('linked items show what was done to them offline', () => {
  const waiting = { syncStatus: 'pending' };
  const changed = applyPendingItems(data([{ _id: 'n', title: 'Old' }]), {
    notes: [
      { _id: 'n', title: 'New', ...waiting },
      { _id: LOCAL, title: 'Made here', projectId: 'p', taskId: 't', ...waiting },
      { _id: 'other', title: 'Sent long ago', projectId: 'p' },
    ],
    archivedNotes: [],
    trashNotes: [],
    checklists: [],
    archivedChecklists: [],
    trashChecklists: [{ _id: 'c', fileName: 'Shopping', ...waiting } as Checklist],
  });
  expect(changed.tasks[0]?.linkedNotes?.map(({ title }) => title)).toEqual(['New', 'Made here']);
  expect(changed.project?.linkedChecklists).toEqual([]);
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
