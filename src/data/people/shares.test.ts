import { expect, test } from 'vitest';
import { startPhone } from '../testing/phone';
import { peopleOnAny } from './bulk-people';

test('whoever is taken off several tasks loses their share too, with few calls', async () => {
  const crew = ['ben', 'cem', 'dora', 'eve'].map((name) => `${name}@example.org`);
  const [ada, ben] = ['ada@example.org', crew[0]!];
  const phone = await startPhone({
    people: [ada, ...crew].map((email) => ({ email })),
    projects: [
      {
        name: 'House',
        owner: ada,
        tasks: [
          { title: 'Roof', assignees: crew, shares: { [ben]: ['view', 'edit'] } },
          { title: 'Walls', assignees: crew },
        ],
      },
    ],
  });
  await phone.signIn(ada);
  const { assignToAll } = await import('./shares');
  const tasks = await phone.app.api.getTasks(phone.server.ids.projects.House!);
  await phone.changes();
  await assignToAll(
    tasks.map((task) => ({ ...task, resourceType: 'task' as const })),
    { added: [], removed: crew.map((email) => phone.server.ids.people[email]!) },
  );
  const roof = phone.server.ids.tasks.Roof!;
  expect(await phone.app.api.getResourceShares('task', roof)).toEqual([]);
  expect((await (await phone.server.signIn(ben)).get(`/api/tasks/${roof}`)).status).toBe(403);
  expect(await phone.changes()).toHaveLength(2);
});

test('a selection keeps what others have changed since it was read', async () => {
  const [ada, ben, cem, dora] = ['ada', 'ben', 'cem', 'dora'].map((name) => `${name}@example.org`) as [
    string,
    string,
    string,
    string,
  ];
  const phone = await startPhone({
    people: [ada, ben, cem, dora].map((email) => ({ email })),
    notes: [
      { title: 'Red', owner: ada, sharedWith: [ben] },
      { title: 'Blue', owner: ada, sharedWith: [cem] },
      { title: 'Gone', owner: ada },
    ],
    checklists: [{ fileName: 'Doors', owner: ada }],
  });
  const { notes, people, checklists } = phone.server.ids;
  await phone.signIn(ada);
  const { api } = phone.app;
  const { assignToAll } = await import('./shares');
  const items = [
    ...(await api.getNotes()).map((note) => ({ ...note, resourceType: 'note' as const })),
    ...(await api.getChecklists()).map((list) => ({ ...list, resourceType: 'checklist' as const })),
  ];
  const before = peopleOnAny(items);
  expect(before.sort()).toEqual([people[ben], people[cem]].sort());

  const elsewhere = await phone.server.signIn(ada);
  await elsewhere.put('/api/notes', { id: notes.Blue, sharedWith: [people[ben]] });
  await elsewhere.delete('/api/notes', { id: notes.Gone, permanent: true });
  // Takes Ben off all, and gives them to Dora.
  await expect(assignToAll(items, { added: [people[dora]!], removed: [people[ben]!] })).rejects.toThrow();
  const now = async (id?: string) => (await api.getNote(String(id))).sharedWith;
  expect([await now(notes.Red), await now(notes.Blue)]).toEqual([[people[dora]], [people[dora]]]);
  expect((await api.getChecklist(String(checklists.Doors))).assignees).toEqual([people[dora]]);
});
