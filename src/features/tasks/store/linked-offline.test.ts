import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { patchLinked } from './changes';
import type { TaskStore } from './task-store';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

/** A project with a note and a checklist of its own. */
async function startProject() {
  const shares = { [BOB]: ['view' as const, 'edit' as const] };
  const content = { notes: [{ title: 'Old' }], checklists: [{ fileName: 'Shopping', items: [] }] };
  const phone = await startPhone({
    people: [{ email: ADA }, { email: BOB }],
    projects: [{ name: 'Menu', owner: ADA, shares, ...content }],
  });
  await phone.signIn(ADA);
  await phone.app.refreshAppData({ force: true });
  const { projects, notes, checklists } = phone.server.ids;
  const open = async () => {
    const { createTaskStore } = await import('./task-store');
    const store = createTaskStore(projects.Menu!);
    await store.open();
    return store;
  };
  return { phone, projectId: projects.Menu!, noteId: notes.Old!, listId: checklists.Shopping!, open };
}

function listedIn({ getView }: TaskStore) {
  const { linkedNotes = [], linkedChecklists = [] } = getView().project ?? {};
  return [...linkedNotes.map(({ title }) => title), ...linkedChecklists.map(({ fileName }) => fileName)];
}

test('when a new name of a linked note is refused, an open project shows the one that a colleague gave', async () => {
  const { phone, noteId, open } = await startProject();
  const store = await open();
  phone.goOffline();
  const title = 'Ours';
  await store.change(patchLinked('project', 'note', noteId, { title }), () =>
    phone.app.api.updateNote(noteId, { title }),
  );
  const bob = await phone.server.signIn(BOB);
  await bob.put('/api/notes', { id: noteId, title: 'Theirs' });
  await phone.goOnline();
  expect(await phone.conflicts()).toHaveLength(1);
  await expect.poll(() => listedIn(store)).toEqual(['Theirs', 'Shopping']);
});

test.each(['in use', 'archived', 'in the trash'])(
  'without a connection, a project %s lists the new name of a note, and no archived checklist',
  async (place) => {
    const { phone, projectId, noteId, listId, open } = await startProject();
    const { api } = phone.app;
    await api.updateChecklist(listId, { status: 'completed' });
    if (place === 'archived') await api.archiveProject(projectId);
    if (place === 'in the trash') await api.deleteProject(projectId);
    phone.goOffline();
    await api.updateNote(noteId, { title: 'New' });
    expect(listedIn(await open())).toEqual(['New']);
  },
);
