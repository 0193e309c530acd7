/*
 * Runs the hub's data store against a simulated phone and server, with the connection cut or a
 * request failing where a test needs it. The tests cover what a load reports and shows, that it
 * retries unread locks, and that a deleted note stays away.
 */
import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';

const ADA = 'ada@example.org';

test('without a connection only an empty hub complains, and what is made then is there at once', async () => {
  const phone = await startPhone({ people: [{ email: ADA }], projects: [{ name: 'House', owner: ADA }] });
  await phone.signIn(ADA);
  const { createHubData } = await import('./hub-data');
  const names = (hub: ReturnType<typeof createHubData>) =>
    hub.get().data?.projects.map(({ name }) => name) ?? null;
  const hub = createHubData('');
  // Without watching, the project created at the end wouldn't show, as no load follows it.
  const stop = hub.watch();
  phone.goOffline();
  await expect(hub.load()).rejects.toThrow('Network request failed');
  expect([names(hub), hub.get().isLoading]).toEqual([null, false]);

  await phone.goOnline();
  const reading = hub.load({ isQuiet: true });
  // Nothing is known yet: the page mustn't look empty.
  expect(hub.get().isLoading).toBe(true);
  await reading;
  expect([names(hub), hub.get().isLoading]).toEqual([['House'], false]);
  phone.goOffline();
  // Resolves although the phone is offline again: cards are shown now, so the missing connection
  // is no error.
  await hub.load();

  const { api } = phone.app;
  const [workspaceId] = hub.get().data?.projects.map(({ workspaceId }) => String(workspaceId)) ?? [];
  await api.createProject('Garden', workspaceId!);
  expect(names(hub)).toEqual(['Garden', 'House']);
  stop();
});

test('a load asks again for locks that could not be read', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const { createHubData } = await import('./hub-data');
  const { getProjectLock, loadProjectLock } = await import('@/data/project-lock');
  await phone.server.control.trouble({ path: '/api/me/project-lock', status: 503, times: 1 });
  // This read uses up the single 503, so the next one can succeed.
  expect((await loadProjectLock()).loaded).toBe(false);
  await createHubData('').load();
  // The load starts reading the locks without waiting for them, hence the polling.
  await expect.poll(() => getProjectLock().loaded).toBe(true);
});

test('a note that went to the trash right after its creation does not show in a hub opened then', async () => {
  const phone = await startPhone({ people: [{ email: ADA }], projects: [{ name: 'House', owner: ADA }] });
  await phone.signIn(ADA);
  const { createHubData } = await import('./hub-data');
  const { rememberRecentNoteCreation } = await import('@/data/resource-caches');
  const { api, refreshAppData } = phone.app;
  const { projects } = (await refreshAppData({ force: true }))!;
  const note = await api.createNote({ title: 'Idea' }, String(projects[0]!.workspaceId));
  // Recent creations are merged into the notes of a hub, so the deleted note could come back this
  // way.
  rememberRecentNoteCreation(note);
  await api.deleteNote(note._id);
  const hub = createHubData('');
  await hub.load();
  expect(hub.get().data).toMatchObject({ notes: [], trashNotes: [{ title: 'Idea' }] });
});
