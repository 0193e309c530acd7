import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Note } from '@/data/records';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const ADA = 'ada@example.org';
const BEN = 'ben@example.org';
const BODY = '<p>One</p>';
const LINE = { color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] };

let phone: Awaited<ReturnType<typeof startPhone>>;
let noteId: string;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: BEN }],
    notes: [{ title: 'Plan', owner: ADA, shares: { [BEN]: ['view', 'edit'] }, richContent: BODY }],
  });
  noteId = phone.server.ids.notes.Plan!;
  await phone.signIn(ADA);
  await phone.app.refreshAppData({ force: true });
  await phone.changes();
});

/** Opens a note as a screen does, in the app as it was last started. */
async function open(id: string | null = noteId, origin = { fallbackTitle: 'New Note', workspaceId: '' }) {
  const { noteStore, showNote } = await import('./open-notes');
  const failures: unknown[] = [];
  const store = noteStore({ id, origin }, (error) => failures.push(error));
  return { store, leave: showNote(store), failures };
}
const elsewhere = async (fields: object) =>
  (await phone.server.signIn(BEN)).put('/api/notes', { id: noteId, ...fields });
const stored = async () =>
  (await phone.server.signIn(BEN)).get(`/api/notes?id=${noteId}`).then(({ body }) => body);
const sent = async () => (await phone.changes()).map(({ body }) => body);

test('a save holds only what was changed here, whatever others do to the rest', async () => {
  const { store, leave } = await open();
  await store.load();
  store.edit({ title: ' Plan ', richContent: '<p>One</p>\n' });
  await store.saveNow();
  expect(await sent()).toEqual([]);
  store.edit({ richContent: '<p><b>One</b><i>two</i></p>' });
  await store.saveNow();
  store.edit({ richContent: '<p><b>One</b> <i>two</i></p>' });
  await store.saveNow();
  expect(await sent()).toHaveLength(2);

  const drawingData = [{ color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] }];
  await elsewhere({ title: 'Big plan', drawingData });
  store.edit({ richContent: '<p>Two</p>' });
  await store.saveNow();
  expect(await stored()).toMatchObject({ title: 'Big plan', drawingData, richContent: '<p>Two</p>' });

  // The drawing that others made isn't known here, and a save would overwrite it.
  store.edit({ drawingData: [] });
  store.edit({ drawingData: [{ ...drawingData[0]!, width: 2 }] });
  await store.saveNow();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  expect(await stored()).toMatchObject({ drawingData });
  leave();
});

test('a field that the server’s copy lacks is saved, though others have changed the rest', async () => {
  const { fetch } = device;
  let saves = 0;
  device.fetch = async (url, init) => {
    if (init?.method === 'PUT' && ++saves > 5) throw new Error('It is sent again and again.');
    const answer = await fetch(url, init);
    return new Response((await answer.text()).replaceAll('"drawingData":[],', ''), answer);
  };
  const { store } = await open();
  await store.load();
  await elsewhere({ title: 'Big plan' });
  const drawingData = [{ color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] }];
  store.edit({ drawingData });
  await store.saveNow();
  expect(await stored()).toMatchObject({ title: 'Big plan', drawingData });
});

test('a change that is taken back while its save is under way is taken back on the server too', async () => {
  const { store, leave } = await open();
  await store.load();
  store.edit({ richContent: '<p>Ticked</p>' });
  const first = store.saveNow();
  store.edit({ richContent: BODY });
  leave();
  // Opened again at once, it shows what was written last.
  const again = await open();
  await again.store.load();
  expect(again.store.get().content.richContent).toBe(BODY);
  await Promise.all([first, store.settled()]);
  expect(await stored()).toMatchObject({ richContent: BODY });
});

/** Opens a note whose text the server has refused, since somebody else has written in it too. */
async function openRefused() {
  const { store } = await open();
  await store.load();
  await elsewhere({ richContent: '<p>Theirs</p>' });
  store.edit({ richContent: '<p>Ours</p>' });
  await store.saveNow();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  return store;
}

/** Opens a note in which others have written after the server took a save whose answer was lost. */
async function openUnanswered() {
  const { store } = await open();
  await store.load();
  const { fetch } = device;
  device.fetch = async (...request) => {
    await fetch(...request);
    device.fetch = fetch;
    phone.goOffline();
    throw new TypeError('Network request failed');
  };
  store.edit({ richContent: '<p>Ours</p>' });
  await store.saveNow();
  await elsewhere({ richContent: '<p>Ours and theirs</p>' });
  // The note is read before the save is sent again.
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', delay: 300, times: 1 });
  const isSent = phone.goOnline();
  await store.load();
  expect(store.get().content.richContent).toBe('<p>Ours</p>');
  return { store, isSent };
}

test('what others wrote after a save without an answer shows once that is sent again', async () => {
  const { store, isSent } = await openUnanswered();
  await isSent;
  await vi.waitFor(() => expect(store.get().content.richContent).toBe('<p>Ours and theirs</p>'));
});

test('what is typed before it shows does not replace it', async () => {
  const { store, isSent } = await openUnanswered();
  await phone.server.control.trouble({ path: '/api/notes', method: 'GET', delay: 500, times: 1 });
  await isSent;
  store.edit({ richContent: '<p>Ours!</p>' });
  await store.saveNow();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  expect(await stored()).toMatchObject({ richContent: '<p>Ours and theirs</p>' });
});

test('what others wrote shows, though it was read before a save had its answer', async () => {
  const { store } = await open();
  await store.load();
  const { fetch } = device;
  let answer = () => {};
  const isAnswered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  device.fetch = async (url, init) => {
    const response = await fetch(url, init);
    if (init?.method === 'PUT') await isAnswered;
    else if (url.includes('/api/notes?')) answer();
    return response;
  };
  store.edit({ richContent: '<p>Ours</p>' });
  void store.saveNow();
  await vi.waitFor(async () => expect(await stored()).toMatchObject({ richContent: '<p>Ours</p>' }));
  await elsewhere({ richContent: '<p>Ours and theirs</p>' });
  await store.load();
  await vi.waitFor(() => expect(store.get().content.richContent).toBe('<p>Ours and theirs</p>'));
});

test('a refused title stays in its field until the user has chosen, and can be written on', async () => {
  const { store } = await open();
  await store.load();
  const refuse = async (title: string, theirs: object) => {
    phone.goOffline();
    store.edit({ title });
    await store.saveNow();
    await elsewhere(theirs);
    await phone.goOnline();
    expect(await phone.conflicts()).toHaveLength(1);
    await store.load();
    expect(store.get().content).toMatchObject({ ...theirs, title });
  };
  await refuse('Monday', { title: 'Big plan', richContent: '<p>Theirs</p>' });
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', status: 500, times: 1 });
  store.edit({ title: 'Monday, 9:00', richContent: '<p>Theirs and ours</p>' });
  await expect(store.saveNow()).rejects.toThrow();
  await store.saveNow();
  expect(await stored()).toMatchObject({ title: 'Big plan', richContent: '<p>Theirs and ours</p>' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { title: 'Monday, 9:00' } }]);
  await phone.settle('local');
  expect(await stored()).toMatchObject({ title: 'Monday, 9:00', richContent: '<p>Theirs and ours</p>' });
  await refuse('Tuesday', { richContent: '<p>Theirs, too</p>' });
  await phone.settle('server');
  await vi.waitFor(() => expect(store.get().content.title).toBe('Monday, 9:00'));
});

test('two texts of one note both stay', async () => {
  const store = await openRefused();
  expect(await stored()).toMatchObject({ richContent: '<p>Theirs</p>' });
  expect(store.get().content.richContent).toBe('<p>Ours</p>');
  await phone.settle('server');
  await vi.waitFor(() => expect(store.get().content.richContent).toBe('<p>Theirs</p>'));
});

test('a letter typed while a newer text is on its way to the editor does not replace that text', async () => {
  const { store } = await open();
  await store.load();
  const { textNumber } = store.get();
  await elsewhere({ richContent: '<p>Theirs</p>' });
  await store.load();
  store.editText('<p>One a</p>', textNumber);
  store.editText('<p>One ab</p>', textNumber);
  await store.saveNow();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  expect((await phone.conflicts())[0]).toMatchObject({
    localData: { richContent: '<p>One ab</p>' },
    serverData: { richContent: '<p>Theirs</p>' },
  });
  expect(await stored()).toMatchObject({ richContent: '<p>Theirs</p>' });
});

test('in a browser’s second window, which has no queue, a text that others have changed too becomes a note of its own', async () => {
  device.hasDatabase = false;
  await phone.restart();
  const { store, leave, failures } = await open();
  await store.load();
  await elsewhere({ richContent: '<p>Theirs</p>' });
  store.edit({ richContent: '<p>Mine</p>' });
  await store.saveNow();
  store.edit({ richContent: '<p>Mine too</p>' });
  await store.saveNow();
  const notes = await phone.app.api.getNotes();
  expect(Object.fromEntries(notes.map(({ title, richContent }) => [title, richContent]))).toEqual({
    Plan: '<p>Theirs</p>',
    'Plan (yerel kopya)': '<p>Mine too</p>',
  });
  expect([store.get().id, failures.length]).toEqual([notes.find(({ _id }) => _id !== noteId)?._id, 1]);
  leave();
});

test.each(['server', 'copy'] as const)(
  'a version can be chosen without a connection (%s)',
  async (choice) => {
    const store = await openRefused();
    phone.goOffline();
    await phone.settle(choice);
    await vi.waitFor(() => expect(store.get().content.richContent).toBe('<p>Theirs</p>'));
  },
);

test('what was typed since a refusal is asked about, whichever version is chosen', async () => {
  const store = await openRefused();
  store.edit({ richContent: '<p>Ours, too</p>' });
  await phone.settle('server');
  await store.load({ isForced: true });
  await store.saveNow();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  expect((await phone.conflicts())[0]?.localData).toMatchObject({ richContent: '<p>Ours, too</p>' });
  expect(await stored()).toMatchObject({ richContent: '<p>Theirs</p>' });
});

test('a refused text that is shown again does not replace the chosen one', async () => {
  const { store: first, leave } = await open();
  await first.load();
  await elsewhere({ richContent: '<p>Theirs</p>' });
  first.edit({ richContent: '<p>Ours</p>' });
  leave();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  await first.settled();
  const { store } = await open();
  await store.load();
  store.edit({ richContent: '<p>Ours, too</p>' });
  await phone.server.control.trouble({ path: '/api/notes', method: 'GET', delay: 500 });
  await phone.settle('server');
  await store.saveNow();
  expect(await stored()).toMatchObject({ richContent: '<p>Theirs</p>' });
  expect(await phone.conflicts()).toHaveLength(1);
});

test('a refused text takes in what is typed there, though a write or the rest of a save fails', async () => {
  const store = await openRefused();
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', status: 500, times: 1 });
  store.edit({ title: 'Big plan', richContent: '<p>Ours, too</p>' });
  await expect(store.saveNow()).rejects.toThrow();
  store.edit({ richContent: '<p>Ours, as well</p>' });
  let writes = 0;
  device.refusesWrite = () => writes++ === 0;
  await store.saveNow();
  expect(await phone.queue()).toMatchObject([{ payload: { richContent: '<p>Ours, as well</p>' } }]);
  expect(await stored()).toMatchObject({ title: 'Big plan', richContent: '<p>Theirs</p>' });
});

test('what is typed in a refused text while the other one is being chosen does not replace that one', async () => {
  const store = await openRefused();
  await store.load();
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', delay: 500, times: 1 });
  store.edit({ title: 'Big plan' });
  void store.saveNow();
  const choice = phone.settle('server');
  await vi.waitFor(async () =>
    expect(await sent()).toContainEqual(expect.objectContaining({ title: 'Big plan' })),
  );
  store.edit({ richContent: '<p>Ours, too</p>' });
  await Promise.all([choice, store.saveNow()]);
  expect(await stored()).toMatchObject({ title: 'Big plan', richContent: '<p>Theirs</p>' });
  await vi.waitFor(async () =>
    expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: '<p>Ours, too</p>' } }]),
  );
});

test('a save that fails is told of, and kept once the note is left', async () => {
  const { store, leave, failures } = await open();
  await store.load();
  const trouble = await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', status: 500 });
  store.edit({ richContent: '<p>Two</p>' });
  await expect(store.saveNow()).rejects.toThrow();
  leave();
  await store.settled();
  expect(await phone.queue()).toHaveLength(1);
  await phone.server.control.calm(trouble.id);
  await phone.restart();
  await vi.waitFor(async () => {
    await phone.app.runSyncEngine();
    expect(await stored()).toMatchObject({ richContent: '<p>Two</p>' });
  });
  expect(failures).toEqual([]);
});

test('in the trash a note takes no words, and those typed until then can become a copy', async () => {
  const { store, leave } = await open();
  await store.load();
  store.edit({ richContent: '<p>Last</p>' });
  await (await phone.server.signIn(ADA)).delete('/api/notes', { id: noteId });
  await store.load();
  store.edit({ title: 'Too late' });
  // These letters were on their way from the editor.
  store.editText('<p>Last words</p>');
  expect(store.get()).toMatchObject({
    mayEdit: false,
    content: { title: 'Plan', richContent: '<p>Last words</p>' },
  });
  leave();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  await phone.settle('copy');
  expect(await phone.app.api.getNotes()).toMatchObject([{ richContent: '<p>Last words</p>' }]);
});

test('without a connection a known note can be written in', async () => {
  phone.goOffline();
  const { store, leave } = await open();
  await store.load().catch(() => undefined);
  expect(store.get().mayEdit).toBe(true);
  store.edit({ richContent: '<p>On the train</p>' });
  leave();
  await store.settled();
  await phone.goOnline();
  expect(await stored()).toMatchObject({ richContent: '<p>On the train</p>' });
});

test('a known note whose own read hangs can be written in after some seconds', async () => {
  const { store, leave } = await open();
  const fetch = device.fetch;
  device.fetch = (url, init) => (url.includes('/api/notes?') ? new Promise(() => {}) : fetch(url, init));
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  void store.load();
  await vi.advanceTimersByTimeAsync(4000);
  expect(store.get().mayEdit).toBe(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect(store.get()).toMatchObject({ mayEdit: true, content: { richContent: BODY } });
  leave();
});

test('what is typed while a sign-in ends waits for its owner, and shows to nobody else', async () => {
  const { store, leave, failures } = await open();
  await store.load();
  store.edit({ richContent: '<p>Last words</p>' });
  await phone.signOut();
  leave();
  await store.settled();
  await phone.signIn(BEN);
  const { newestCopy } = await import('@/data/resource-caches');
  expect([newestCopy('note', noteId), await sent()]).toEqual([null, []]);
  await phone.signOut();
  await phone.signIn(ADA);
  expect([failures, (await stored()).richContent]).toEqual([[], '<p>Last words</p>']);
});

test.each(['during the sign-out', 'after the next sign-in'])(
  'the last letters of a new note are kept, though it was to be read again %s',
  async (moment) => {
    const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
    phone.goOffline();
    const { store, leave } = await open(null, { fallbackTitle: 'New Note', workspaceId });
    store.edit({ richContent: '<p>Last</p>' });
    await store.saveNow();
    if (moment === 'during the sign-out') {
      await phone.server.control.trouble({ path: '/api/notes', method: 'GET', delay: 300, times: 1 });
      await phone.goOnline();
    }
    await phone.signOut();
    if (moment === 'after the next sign-in') {
      device.setNetwork({ connected: true, reachable: true });
      await phone.signIn(BEN);
      // His queue is empty again.
      await phone.app.api.updateNote(noteId, { title: 'Big plan' });
    }
    store.editText('<p>Last words</p>');
    leave();
    await store.settled();
    await phone.signIn(ADA);
    const texts = async () => (await phone.app.api.getNotes()).map(({ richContent }) => richContent);
    await vi.waitFor(async () => expect(await texts()).toContain('<p>Last words</p>'));
  },
);

test('what comes from a page of the last sign-in is sent at once when its owner is signed in again', async () => {
  const { store, leave } = await open();
  await store.load();
  await phone.signOut();
  await phone.signIn(ADA);
  store.edit({ richContent: '<p>Last words</p>' });
  leave();
  await vi.waitFor(async () => expect(await stored()).toMatchObject({ richContent: '<p>Last words</p>' }));
});

test('within a task, a known note can be written in before the server has answered', async () => {
  const { store, leave } = await open();
  await elsewhere({ richContent: '<p>Theirs</p>' });
  await store.showStored({ isEditable: true });
  store.edit({ richContent: '<p>Ours</p>' });
  leave();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  expect(await stored()).toMatchObject({ richContent: '<p>Theirs</p>' });
});

test('what a full phone can’t keep is told of, stays, and is saved once there is room', async () => {
  phone.goOffline();
  const { store, leave, failures } = await open();
  await store.load().catch(() => undefined);
  device.refusesWrite = () => true;
  store.edit({ richContent: '<p>Last words</p>' });
  leave();
  await vi.waitFor(() => expect(failures).toHaveLength(1), { timeout: 10_000 });
  const again = await open();
  expect(again.store.get().content.richContent).toBe('<p>Last words</p>');
  again.leave();
  await again.store.settled();
  device.refusesWrite = null;
  await phone.goOnline();
  await vi.waitFor(async () => expect(await stored()).toMatchObject({ richContent: '<p>Last words</p>' }));
}, 30_000);

test('a note opens with the newest text that the phone has', async () => {
  const shown = async () => {
    phone.goOffline();
    const { store, leave } = await open();
    await store.showStored();
    await store.load().catch(() => undefined);
    const { richContent } = store.get().content;
    leave();
    return richContent;
  };
  const { store, leave } = await open();
  await store.load();
  leave();
  await elsewhere({ richContent: '<p>Theirs</p>' });
  await phone.app.refreshAppData({ force: true });
  expect(await shown()).toBe('<p>Theirs</p>');

  // A change that was given up doesn't come back.
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', status: 422 });
  const again = await open();
  await again.store.load().catch(() => undefined);
  again.store.edit({ richContent: '<p>Ours</p>' });
  again.leave();
  await again.store.settled();
  await phone.goOnline();
  await phone.settle('server');
  await phone.app.refreshAppData({ force: true });
  expect(await shown()).toBe('<p>Theirs</p>');
});

test.each(['with', 'without'])(
  'letters that come when the note is open again stay, whatever is typed there at once, %s a connection',
  async (connection) => {
    const { store, leave } = await open();
    await store.load();
    leave();
    await store.settled();
    if (connection === 'without') phone.goOffline();
    const again = await open();
    await again.store.load().catch(() => undefined);
    store.editText('<p>One more</p>');
    const { content } = again.store.get();
    again.store.editText(content.richContent.replace('<p>', '<p>Now '));
    again.leave();
    await again.store.settled();
    await phone.goOnline();
    await vi.waitFor(async () =>
      expect(await stored()).toMatchObject({ richContent: '<p>Now One more</p>' }),
    );
  },
);

test('a note that is left and opened again several times within seconds keeps its store', async () => {
  const { store, leave } = await open();
  await store.load();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  leave();
  for (const pause of [2000, 1500]) {
    await vi.advanceTimersByTimeAsync(pause);
    const again = await open();
    expect(again.store).toBe(store);
    again.leave();
  }
  await vi.advanceTimersByTimeAsync(4000);
  expect((await open()).store).not.toBe(store);
});

test('a new note is made once, and only for something', async () => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  const { store, leave } = await open(null, { fallbackTitle: 'New Note', workspaceId });
  store.edit({ title: 'New Note' });
  await store.saveNow();
  expect(await sent()).toEqual([]);
  store.edit({ title: '', richContent: '<p>a</p>' });
  void store.saveNow();
  store.edit({ richContent: '<p>ab</p>' });
  leave();
  await store.settled();
  const changes = await phone.changes();
  expect(changes.filter(({ call }) => call === 'POST /api/notes')).toHaveLength(1);
  expect(await phone.app.api.getNote(store.get().id!)).toMatchObject({
    title: 'New Note',
    richContent: '<p>ab</p>',
  });
});

test('a new note whose answer got lost on a full phone is made once', async () => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  const { store, leave } = await open(null, { fallbackTitle: 'New Note', workspaceId });
  await phone.server.control.trouble({ path: '/api/notes', method: 'POST', drop: 'after', times: 1 });
  device.refusesWrite = () => true;
  store.edit({ richContent: '<p>a</p>' });
  await expect(store.saveNow()).rejects.toThrow();
  device.refusesWrite = null;
  store.edit({ richContent: '<p>ab</p>' });
  leave();
  await store.settled();
  await phone.app.runSyncEngine();
  const data = await phone.app.refreshAppData({ force: true });
  const made = data!.notes!.filter(({ title }) => title === 'New Note');
  expect(made).toMatchObject([{ richContent: '<p>ab</p>' }]);
}, 30_000);

test('a new note that was made without a connection is open while others write in it', async () => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  phone.goOffline();
  const { store } = await open(null, { fallbackTitle: 'New Note', workspaceId });
  store.edit({ richContent: '<p>a</p>' });
  await store.saveNow();
  await phone.goOnline();
  const id = phone.app.serverIdOf(store.get().id!);
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/notes', { id, richContent: '<p>Theirs</p>' });
  store.edit({ richContent: '<p>ab</p>' });
  await store.saveNow();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  expect((await tablet.get(`/api/notes?id=${id}`)).body).toMatchObject({ richContent: '<p>Theirs</p>' });
});

test('a text that is too long is reported as no failure while the note is open, and saved once it is shortened', async () => {
  const { store, leave, failures } = await open();
  await store.load();
  store.edit({ richContent: `<p>${'x'.repeat(50_000)}</p>` });
  await vi.waitFor(async () => expect(await sent()).toHaveLength(1), { timeout: 5000 });
  store.edit({ richContent: '<p>Less</p>' });
  await store.saveNow();
  expect([failures, (await stored()).richContent]).toEqual([[], '<p>Less</p>']);
  leave();
});

test.each([
  ['nobody', 'with'],
  ['nobody', 'without'],
  ['somebody else', 'with'],
  ['somebody else', 'without'],
  ['another editor here', 'with'],
])(
  'a text that was too long is sent once it is shortened, but over no other one (written by %s, %s a connection)',
  async (who, connection) => {
    await elsewhere({ title: 'Big plan' });
    const { store, leave } = await open();
    await store.load();
    store.edit({ richContent: `<p>One</p><p>${'x'.repeat(50_000)}</p>` });
    leave();
    await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
    await phone.restart();
    const other = { richContent: '<p>Other</p>' };
    if (who === 'somebody else') await elsewhere(other);
    if (who === 'another editor here') {
      await phone.app.api.updateNote(noteId, other, { base: { richContent: BODY } });
    }

    const again = await open();
    await again.store.load();
    if (connection === 'without') phone.goOffline();
    again.store.edit({ richContent: `<p>One</p><p>Two</p><p>${'x'.repeat(50_000)}</p>` });
    await again.store.saveNow();
    again.store.edit({ richContent: '<p>One</p><p>Two</p>' });
    await again.store.saveNow();
    const richContent = '<p>One</p><p>Two</p><p>Three</p>';
    again.store.edit({ richContent });
    await again.store.saveNow();
    await phone.goOnline();
    const isSent = who === 'nobody';
    expect(await stored()).toMatchObject(isSent ? { richContent } : other);
    const asked = (await phone.conflicts()).map(({ localData }) => localData.richContent);
    expect(asked).toEqual(isSent ? [] : [richContent]);
  },
);

test('what is drawn as a long text is shortened stays with a drawing that was refused before that text', async () => {
  const { store } = await open();
  await store.load();
  phone.goOffline();
  const long = `<p>${'x'.repeat(50_000)}</p>`;
  store.edit({ richContent: long, drawingData: [LINE] });
  await store.saveNow();
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', delay: 300, times: 1 });
  const online = phone.goOnline();
  await vi.waitFor(async () => expect(await phone.queue()).toMatchObject([{ status: 'syncing' }]));
  store.edit({ richContent: `${long}<p>More</p>` });
  await store.saveNow();
  await online;
  await phone.app.runSyncEngine();
  expect(await phone.conflicts()).toHaveLength(2);
  const drawingData = [LINE, { ...LINE, width: 2 }];
  store.edit({ richContent: '<p>More</p>', drawingData });
  await store.saveNow();
  expect(await stored()).toMatchObject({ richContent: '<p>More</p>' });
  expect((await phone.conflicts()).map(({ localData }) => localData)).toMatchObject([{ drawingData }]);
});

test.each(['before the server refuses it', 'when it is opened again'])(
  'a new note that was too long without a connection can be shortened %s',
  async (when) => {
    const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
    phone.goOffline();
    const first = await open(null, { fallbackTitle: 'New Note', workspaceId });
    first.store.edit({ richContent: `<p>One</p><p>${'x'.repeat(50_000)}</p>` });
    await first.store.saveNow();
    const richContent = '<p>One</p>';
    if (when === 'before the server refuses it') {
      await phone.server.control.trouble({ path: '/api/notes', method: 'POST', delay: 300, times: 1 });
      const online = phone.goOnline();
      await vi.waitFor(async () => expect(await phone.queue()).toMatchObject([{ status: 'syncing' }]));
      first.store.edit({ richContent });
      await first.store.saveNow();
      await online;
    } else {
      first.leave();
      await phone.goOnline();
      await phone.restart();
      const listed = (await phone.app.refreshAppData({ force: true }))!.notes!;
      const { store } = await open(listed.find(({ title }) => title === 'New Note')!._id);
      await store.load();
      expect(store.get().content.richContent).toHaveLength(50_017);
      store.edit({ richContent });
      await store.saveNow();
    }
    await phone.app.runSyncEngine();
    const notes = (await (await phone.server.signIn(ADA)).get('/api/notes')).body;
    expect(notes).toContainEqual(expect.objectContaining({ title: 'New Note', richContent }));
    expect(await phone.conflicts()).toEqual([]);
  },
);

test.each(['while it was first sent', 'in a task as the app ended'])(
  'a new note that was too long, written %s, has only its shortened text',
  async (when) => {
    const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
    const long = `<p>${'x'.repeat(50_000)}</p>`;
    phone.goOffline();
    if (when === 'while it was first sent') {
      const first = await open(null, { fallbackTitle: 'New Note', workspaceId });
      first.store.edit({ richContent: long });
      await first.store.saveNow();
      await phone.server.control.trouble({ path: '/api/notes', method: 'POST', delay: 300, times: 1 });
      const online = phone.goOnline();
      await vi.waitFor(async () => expect(await phone.queue()).toMatchObject([{ status: 'syncing' }]));
      first.store.edit({ richContent: `${long}<p>More</p>` });
      await first.store.saveNow();
      first.leave();
      await online;
    } else {
      const key = 'op:01a2bdee-0000-7000-8000-000000000000';
      await phone.app.api.backUpNote(key, { title: 'New Note', richContent: long }, workspaceId);
    }
    await phone.restart();
    await phone.queue();
    await phone.goOnline();
    const listed = (await phone.app.refreshAppData({ force: true }))!.notes!;
    const { store } = await open(listed.find(({ title }) => title === 'New Note')!._id);
    await store.load();
    store.edit({ richContent: BODY });
    await store.saveNow();
    const notes = (await (await phone.server.signIn(ADA)).get('/api/notes')).body;
    expect(notes).toContainEqual(expect.objectContaining({ title: 'New Note', richContent: BODY }));
    expect(await phone.conflicts()).toEqual([]);
  },
);

const NEW = { title: 'New plan', richContent: '<p>Two</p>' };
test.each([
  ['as', [NEW]],
  ['before', [{ title: NEW.title, drawingData: [LINE] }, { richContent: NEW.richContent }]],
])(
  'a title that is typed %s a long text is shortened is not replaced by the one that was refused with it',
  async (_, changes) => {
    const { store, leave } = await open();
    await store.load();
    store.edit({ title: 'Big plan', richContent: `<p>${'x'.repeat(50_000)}</p>` });
    leave();
    await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
    await phone.restart();
    const again = await open();
    await again.store.load();
    for (const change of changes) {
      again.store.edit(change);
      await again.store.saveNow();
    }
    expect(await stored()).toMatchObject(NEW);
    expect(await phone.conflicts()).toEqual([]);
  },
);

test('a title that is typed beside a refused text does not replace a newer one, also after a restart', async () => {
  const { store, leave } = await open();
  await store.load();
  store.edit({ title: 'Monday', richContent: `<p>${'x'.repeat(50_000)}</p>` });
  leave();
  await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
  await elsewhere({ title: 'Big plan' });
  await phone.restart();
  const again = await open();
  await again.store.load();
  expect(again.store.get().content.title).toBe('Monday');
  again.store.edit({ title: 'Monday, 9:00' });
  await again.store.saveNow();
  again.store.edit({ richContent: '<p>Less</p>' });
  await again.store.saveNow();
  await phone.app.runSyncEngine();
  expect(await stored()).toMatchObject({ title: 'Big plan', richContent: '<p>Less</p>' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { title: 'Monday, 9:00' } }]);
});

test.each([
  ['a note', true],
  ['a note', false],
  ['a new note', true],
  ['a new note', false],
])(
  'what is written in %s behind a save is there once after a browser page has closed (the server heard of it: %s)',
  async (which, isHeard) => {
    const id = which === 'a note' ? noteId : null;
    const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
    await phone.closePage(async () => {
      const { store } = await open(id, { fallbackTitle: 'New Note', workspaceId });
      await store.showStored({ isEditable: true });
      store.edit({ title: 'Trip', richContent: '<p>One two</p>' });
      void store.saveNow();
      await new Promise(setImmediate);
      store.edit({ richContent: '<p>One two three</p>' });
    }, isHeard);
    await phone.goOnline();
    await phone.queue();
    await phone.app.runSyncEngine();
    const notes = (await (await phone.server.signIn(ADA)).get('/api/notes')).body;
    const texts = notes.map((note: Note) => `${note.title}${note.richContent}`);
    expect(texts.toSorted()).toEqual([...(id ? [] : ['Plan<p>One</p>']), 'Trip<p>One two three</p>']);
    expect([await phone.queue(), await phone.conflicts()]).toEqual([[], []]);
  },
);

test('what follows a new note names the note’s own id before the note’s creation is forgotten', async () => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  const { store } = await open(null, { fallbackTitle: 'New Note', workspaceId });
  device.storesTextsAtOnce = true;
  const kept = () => [...device.keyValues].filter(([key]) => key.includes('cut-off')).join();
  const { fetch } = device;
  device.fetch = async (...request) => {
    store.edit({ richContent: '<p>AB</p>' });
    await vi.waitFor(() => expect(kept()).toContain('local:note'));
    device.fetch = fetch;
    return fetch(...request);
  };
  const left: string[] = [];
  const forget = device.keyValues.delete.bind(device.keyValues);
  vi.spyOn(device.keyValues, 'delete').mockImplementation((key) => left.push(kept()) > 0 && forget(key));
  store.edit({ richContent: '<p>A</p>' });
  await store.saveNow();
  expect(left[0]).toContain('<p>AB</p>');
  expect(left[0]).not.toContain('local:note');
});

test('what was taken back stays so after the next start, also if the device fails to delete it', async () => {
  const { store } = await open();
  await store.load();
  device.storesTextsAtOnce = true;
  store.edit({ richContent: '<p>One two</p>' });
  await new Promise(setImmediate);
  vi.spyOn(device.keyValues, 'delete').mockImplementationOnce(() => {
    throw new Error('disk I/O error');
  });
  store.edit({ richContent: BODY });
  await new Promise(setImmediate);
  store.edit({ richContent: '<p>One more</p>' });
  await store.saveNow();
  await phone.restart();
  await phone.queue();
  await phone.app.runSyncEngine();
  expect((await stored()).richContent).toBe('<p>One more</p>');
});

test('the device keeps what a save was refused with until the next one is kept', async () => {
  const { store } = await open();
  await store.load();
  await elsewhere({ title: 'Big plan' });
  const wasMissing = phone.watchKept();
  store.edit({ richContent: '<p>Two</p>' });
  await store.saveNow();
  expect(await stored()).toMatchObject({ title: 'Big plan', richContent: '<p>Two</p>' });
  expect(wasMissing('<p>Two</p>')).toBe(false);
});

test("a title typed on an older note asks before it replaces a colleague's, though a newer text waits with it", async () => {
  const { store } = await open();
  await store.load();
  await elsewhere({ title: 'Big plan' });
  const { fetch } = device;
  device.fetch = async (...request) => {
    device.fetch = fetch;
    const refusal = await fetch(...request);
    store.edit({ title: 'Small plan' });
    phone.goOffline();
    return refusal;
  };
  store.edit({ richContent: '<p>Two</p>' });
  await store.saveNow();
  await phone.goOnline();
  expect((await stored()).title).toBe('Big plan');
  expect(await phone.conflicts()).toMatchObject([{ fieldConflicts: ['title'] }]);
});

test.each([
  ['without a connection', false, '<p>One two</p>', ['<p>One two</p>']],
  ['without a connection, emptied again', false, '', []],
  ['whose answer got lost, emptied again', true, '', ['<p></p>']],
  ['whose answer got lost', true, '<p>One two</p>', ['<p>One two</p>']],
])('a new note of a closed second window %s, has only its last words', async (_, isSent, last, texts) => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  // The first window has stored its copy.
  const database = device.databases.get('vemra-cache.db')!;
  const copies = () => database.prepare('SELECT scope_key FROM cache_snapshots').all();
  await vi.waitFor(() =>
    expect(!database.isTransaction && copies()).toContainEqual({ scope_key: 'access:all' }),
  );
  device.hasDatabase = false;
  await phone.restart();
  device.storesTextsAtOnce = true;
  if (!isSent) phone.goOffline();
  await phone.closePage(async () => {
    const { store } = await open(null, { fallbackTitle: 'New Note', workspaceId });
    const { fetch } = device;
    // The server hears of it.
    const lose: typeof fetch = async (...request) => {
      void fetch(...request);
      throw new TypeError('Network request failed');
    };
    if (isSent) device.fetch = lose;
    store.edit({ richContent: '<p>One</p>' });
    await expect(store.saveNow()).rejects.toThrow();
    store.edit({ richContent: last });
    device.hasDatabase = true;
  });
  const newOnes = (notes: Note[]) =>
    notes.filter(({ title }) => title === 'New Note').map(({ richContent }) => richContent);
  await phone.queue();
  const copy = await phone.app.hydrateAppDataCache({}, { allowStale: true });
  expect(newOnes(copy!.notes)).toEqual(texts);
  await phone.goOnline();
  await phone.app.runSyncEngine();
  const notes = (await (await phone.server.signIn(ADA)).get('/api/notes')).body as Note[];
  expect(newOnes(notes)).toEqual(texts);
  expect(await phone.conflicts()).toEqual([]);
});

test.each([
  ['was refused', true],
  ['got no answer in a second window', false],
])('the device has the words of a new note that %s at each moment', async (_, isRefused) => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  device.hasDatabase = isRefused;
  await phone.restart();
  const { store } = await open(null, { fallbackTitle: 'New Note', workspaceId });
  const wasMissing = phone.watchKept();
  const { fetch } = device;
  device.fetch = async () => {
    if (isRefused) return Response.json({ code: 'REFUSED' }, { status: 400 });
    throw new TypeError('Network request failed');
  };
  store.edit({ richContent: '<p>One</p>' });
  await expect(store.saveNow()).rejects.toThrow();
  store.edit({ richContent: '<p>One two</p>' });
  device.fetch = fetch;
  await phone.goOnline();
  await store.saveNow();
  expect(wasMissing('One')).toBe(false);
  expect([...device.keyValues.keys()].filter((key) => key.includes('cut-off'))).toEqual([]);
});
