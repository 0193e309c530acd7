import { expect, test } from 'vitest';
import { startPhone } from '../testing/phone';

const ADA = 'ada@example.org';
const filter = { access: 'all' } as const;

test('what was moved offline stays moved while the server refuses to hear of it', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const { api, ...app } = phone.app;
  const workspaceId = String((await api.getWorkspaces())[0]!._id);
  const make = (title: string) => api.createNote({ title }, workspaceId);
  const [thrown, fetched, old] = [await make('thrown'), await make('fetched'), await make('old')];
  for (const { _id } of [fetched, old]) await api.deleteNote(_id);
  await app.refreshAppData({ filter, force: true });

  phone.goOffline();
  await api.deleteNote(thrown._id);
  await api.restoreNote(fetched._id);
  await phone.server.control.trouble({ path: '/api/notes', status: 500 });
  await phone.goOnline();

  const stored = await app.refreshStoredResources('trash', filter);
  const titles = (notes: { title: string }[] = []) => notes.map(({ title }) => title).sort();
  expect(titles(stored?.data.trashNotes)).toEqual(['old', 'thrown']);
  expect(titles(stored?.data.notes)).toEqual(['fetched']);
  expect(titles((await app.hydrateAppDataCache(filter, { allowStale: true }))?.trashNotes)).toEqual([
    'old',
    'thrown',
  ]);
});
