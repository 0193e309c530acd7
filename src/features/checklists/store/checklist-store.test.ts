/*
 * Drives a checklist store on a simulated phone against a test server and compares what the person
 * sees with what the server ends up with. Anna signs in on the phone and, as `other`, in a second
 * session that changes her list behind the phone's back. A test opens a store, edits through it
 * and disturbs the way with failing answers, a lost connection, a restart, a closed page or a
 * sign-out. Alerts collect in `said`, emptied before each test, and `leave` closes the store that
 * `open` made last. Saves run in the background, so tests poll or await before they compare.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Checklist } from '@/data/records';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';
import type { Device } from '../../../../server/testing';
import type { ChecklistSource, ChecklistStore } from './checklist-store';
import { IN_TASK, ON_SCREEN } from './views';

const ANNA = 'anna@example.org';
const BEN = 'ben@example.org';
let phone: Phone;
/**
 * A second session of Anna's own account, not another person's. It reaches the server whatever
 * state the phone is in, so it can write while the phone is offline.
 */
let other: Device;
let trip: string;

// The refresh fills the phone's stored copies, which is what lets Trip open without a connection
// later. `said` is declared further down, which works because this callback runs after the module
// has been evaluated.
beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ANNA }, { email: BEN }],
    checklists: [{ fileName: 'Trip', owner: ANNA, items: ['Tent', 'Map', 'Boots'] }],
    projects: [
      {
        name: 'Move',
        owner: BEN,
        assignees: [ANNA],
        requireTaskApproval: true,
        tasks: [{ title: 'Pack', checklists: [{ fileName: 'Boxes', items: ['Books'] }] }],
      },
    ],
  });
  await phone.signIn(ANNA);
  other = await phone.server.signIn(ANNA);
  trip = phone.server.ids.checklists.Trip!;
  await phone.app.refreshAppData({ filter: {}, force: true });
  said = [];
});

let said: string[] = [];
/**
 * `t` hands the key back untranslated, so `said` is compared with keys such as
 * 'checklistDetail.errors.updateFailed'. Toasts leave no trace.
 */
const feedback = {
  alert: (title: string) => void said.push(title),
  toast: () => undefined,
  t: (key: string) => key,
};

/**
 * Replaced at each `open`, so with two stores open it closes the later one. The store may still
 * have saves to finish after that; tests await `settled` for those.
 */
let leave = () => {};

/**
 * Shows the stored copy first, then reads the list from the server if the source has an id. A
 * failed read is swallowed, so that a list can be opened offline or while its route is disturbed.
 * The import is made at each call, so that a store opened after a restart can come from newly
 * loaded modules.
 */
async function open(source: ChecklistSource = { id: trip }, view = ON_SCREEN): Promise<ChecklistStore> {
  const { createChecklistStore } = await import('./checklist-store');
  const store = createChecklistStore(source, feedback);
  leave = store.open(view);
  await store.showStored();
  if (source.id) await store.load().catch(() => undefined);
  return store;
}

const texts = (store: ChecklistStore) => store.get().items.map(({ text }) => text);
/**
 * Gives the item as the list shows it at this moment. Tests hold on to it on purpose: its text is
 * what the person had in front of them when they began to type, and `reword` takes the object as
 * the basis of the new text. The `!` hides that an unknown text gives undefined.
 */
const find = (store: ChecklistStore, text: string) => store.get().items.find((item) => item.text === text)!;
const doneOnes = (store: ChecklistStore) =>
  store
    .get()
    .items.filter(({ done }) => done)
    .map(({ text }) => text);
const onServer = async (id = trip) => (await other.get(`/api/checklists?id=${id}`)).body;
/**
 * An omitted id is passed on as undefined, for which `onServer` puts in its default, Trip.
 */
const textsOnServer = async (id?: string) =>
  (await onServer(id)).items.map(({ text }: { text: string }) => text);
/**
 * Reads Trip and writes it back whole, whatever list the test has open. The callback has to return
 * the items that are to stay: what it leaves out is deleted, and an item without an `_id` is added
 * as new.
 */
const saveElsewhere = async (change: (items: object[]) => object[]) => {
  const { items } = await onServer();
  return other.put('/api/checklists', { id: trip, items: change(items) });
};

test('a save keeps what somebody else added and reworded meanwhile', async () => {
  const store = await open();
  // The store isn't told, so its next save starts from Tent, Map, Boots while the server has Big
  // tent, Map, Boots, Eggs. Its changes must be applied to the server's version: minus Boots, plus
  // Milk gives Big tent, Map, Eggs, Milk.
  await saveElsewhere(([tent, ...rest]) => [{ ...tent, text: 'Big tent' }, ...rest, { text: 'Eggs' }]);
  store.remove(find(store, 'Boots').clientId);
  expect(await store.add('Milk').saved).toBe(true);
  expect(texts(store)).toEqual(['Big tent', 'Map', 'Eggs', 'Milk']);
  expect(await textsOnServer()).toEqual(['Big tent', 'Map', 'Eggs', 'Milk']);
  expect(said).toEqual([]);

  // A text typed here isn't lost if somebody else deletes the item.
  const map = find(store, 'Map');
  await saveElsewhere((items) => items.filter((item) => (item as { text: string }).text !== 'Map'));
  store.reword(map, 'Map of the hills');
  // Map is gone from the server, so the new text comes back as an item at the end, not in its old
  // place.
  await expect.poll(() => textsOnServer()).toEqual(['Big tent', 'Eggs', 'Milk', 'Map of the hills']);
  // A text typed by somebody else isn't lost if the item is deleted here.
  await saveElsewhere(([tent, eggs, ...rest]) => [tent!, { ...eggs, text: 'Six eggs' }, ...rest]);
  store.remove(find(store, 'Eggs').clientId);
  store.remove(find(store, 'Milk').clientId);
  // Eggs was reworded elsewhere and so survives its removal here, while Milk, which nobody had
  // touched, goes.
  await store.settled();
  expect(await textsOnServer()).toEqual(['Big tent', 'Six eggs', 'Map of the hills']);
});

test.each(['is read again', 'stays as it is'])(
  'the person is asked if two have changed a text, whether the list %s in between',
  async (reading) => {
    const store = await open();
    const tent = find(store, 'Tent');
    await saveElsewhere(([first, ...rest]) => [{ ...first, text: 'Small tent' }, ...rest]);
    // With the extra read the store knows Small tent before the rewording comes; without it, the
    // save finds out. Both must end in the same question, because `tent` was taken earlier and
    // still says Tent.
    if (reading === 'is read again') await store.load();
    void store.add('Milk');
    // True means that the text is kept, not that the server has it: Big tent waits in a conflict,
    // while Milk goes through. The list shows Small tent until the person decides.
    expect(await store.reword(tent, 'Big tent')).toBe(true);
    await expect.poll(() => phone.conflicts()).toHaveLength(1);
    expect(await textsOnServer()).toEqual(['Small tent', 'Map', 'Boots', 'Milk']);
    await expect.poll(() => texts(store)).toEqual(['Small tent', 'Map', 'Boots', 'Milk']);
    await phone.settle('local');
    expect(await textsOnServer()).toEqual(['Big tent', 'Map', 'Boots', 'Milk']);
    expect(said).toEqual([]);
  },
);

test('what was typed is kept if the user signs out while newer items are loaded', async () => {
  const store = await open();
  await saveElsewhere(([tent, ...rest]) => [{ ...tent, text: 'Big tent' }, ...rest]);
  await phone.server.control.trouble({ path: '/api/checklists/*/detail', delay: 1000 });
  void store.add('Milk').saved;
  const { requests } = phone.server.control;
  // The sign-out has to fall between the refusal with 409 and the arrival of the newer items,
  // which the delay stretches to a second. Without this wait it could come before the save was
  // refused at all.
  await expect.poll(async () => (await requests(0)).requests.some(({ status }) => status === 409)).toBe(true);
  leave();
  await phone.signOut();
  await store.settled();
  await phone.server.control.calm();
  await phone.signIn(ANNA);
  await expect.poll(() => textsOnServer()).toEqual(['Big tent', 'Map', 'Boots', 'Milk']);
});

test('what is typed while a question is open replaces no newer words of others', async () => {
  const store = await open();
  const tent = find(store, 'Tent');
  await saveElsewhere(([first, ...rest]) => [{ ...first, text: 'Small tent' }, ...rest]);
  await store.load();
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  await store.reword(tent, 'Big tent');
  await expect.poll(() => texts(store)).toContain('Eggs');
  // Eggs was appended, so it is the last item. The store has just shown it under the old word and
  // isn't told of Six eggs.
  await saveElsewhere((items) => [...items.slice(0, -1), { ...items.at(-1), text: 'Six eggs' }]);
  // With this route cut off, the store can't catch up before it saves New map. Its old word Eggs
  // must not count as a change made here, or it would replace Six eggs.
  await phone.server.control.trouble({ path: '/api/checklists/*/detail', drop: 'before' });
  await store.reword(find(store, 'Map'), 'New map');
  await expect.poll(() => textsOnServer()).toEqual(['Small tent', 'New map', 'Boots', 'Six eggs']);
  expect(await phone.conflicts()).toHaveLength(1);
});

test('a change that went with an earlier save is not made again over newer words', async () => {
  const store = await open();
  const reword = (text: string) => saveElsewhere(([tent, ...rest]) => [{ ...tent, text }, ...rest]);
  // Boots is taken off behind the store's back, so its first save is based on an outdated list and
  // another has to follow.
  await saveElsewhere(([tent, map]) => [tent!, map!]);
  const send = device.fetch;
  let saves = 0;
  device.fetch = async (url, init) => {
    // Gives false for requests other than PUT, else the number of the save, counted from 1. The
    // first is preceded by a rewording that slips in just before the request leaves. After the
    // second, Bread is added and the server's text is changed before the store hears the answer.
    const isSave = init?.method === 'PUT' && ++saves;
    if (isSave === 1) void store.reword(find(store, 'Tent'), 'Big tent');
    const answer = await send(url, init);
    if (isSave !== 2) return answer;
    void store.add('Bread');
    await reword('Red tent');
    return answer;
  };
  await store.add('Milk').saved;
  // The save that takes Bread along must not send Big tent again: that change had already been
  // delivered, and Red tent was written after it.
  expect(await textsOnServer()).toEqual(['Red tent', 'Map', 'Milk', 'Bread']);
  expect(await phone.conflicts()).toEqual([]);
});

test('all that is typed while a new checklist is being made goes into it', async () => {
  const { workspaceId } = await onServer();
  const store = await open({ name: 'Shopping', origin: { workspaceId } });
  // Requests to this path take 60 ms more, so the pause of 20 ms below ends while the list is
  // still being made. The new wording and the second name therefore arrive during the creation.
  await phone.server.control.trouble({ path: '/api/checklists', delay: 60 });
  void store.rename('Weekend');
  const milk = store.add('Milk');
  store.add('Bread');
  await new Promise((resolve) => setTimeout(resolve, 20));
  store.reword(find(store, 'Milk'), 'Oat milk');
  void store.rename('Shopping list');
  expect(await store.add('Jam').saved).toBe(true);
  await expect.poll(() => store.isBusy()).toBe(false);

  const { id, items } = store.get();
  // The `clientId` stays the same when the server gives the item its `_id`, so the row on screen
  // keeps its identity.
  expect(items.map(({ clientId }) => clientId)[0]).toBe(milk.clientId);
  expect(items.every(({ _id }) => _id)).toBe(true);
  const made = (await other.get('/api/checklists')).body.filter(
    ({ fileName }: { fileName: string }) => fileName !== 'Trip' && fileName !== 'Boxes',
  );
  // `toMatchObject` also compares the length of an array, so a second list, say one left behind
  // under the name Weekend, would fail here.
  expect(made).toMatchObject([{ _id: id, fileName: 'Shopping list' }]);
  expect(await textsOnServer(id!)).toEqual(['Oat milk', 'Bread', 'Jam']);
});

test('a new checklist whose answer got lost on a full phone is made once', async () => {
  const { workspaceId } = await onServer();
  const store = await open({ name: 'Shopping', origin: { workspaceId } });
  const { trouble } = phone.server.control;
  // The server makes the list but the answer is lost, so the phone can't tell that it exists. With
  // storage refusing writes as well, `saved` gives false, and what lets the next save find the
  // same list can live in memory alone.
  await trouble({ path: '/api/checklists', method: 'POST', drop: 'after', times: 1 });
  device.refusesWrite = () => true;
  expect(await store.add('Milk').saved).toBe(false);
  device.refusesWrite = null;
  expect(await store.add('Bread').saved).toBe(true);
  const lists = (await other.get('/api/checklists')).body;
  expect(lists.filter(({ fileName }: Checklist) => fileName === 'Shopping')).toHaveLength(1);
  expect(await textsOnServer(store.get().id!)).toEqual(['Milk', 'Bread']);
}, 30_000);

test('what was typed into a list goes to the one that has taken its place', async () => {
  // The creation resolves to Trip, whose id differs from the one the store is opened with. The
  // store has to move over, so Milk is appended to the three items already there.
  const store = await open({ id: 'new', creation: Promise.resolve({ _id: trip } as Checklist) }, IN_TASK);
  expect(await store.add('Milk').saved).toBe(true);
  expect(await textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk']);
});

test('a new name takes nothing away that others have added', async () => {
  const store = await open();
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  // The store doesn't know of Eggs when it sends the name. Sending its own three items along as
  // the full list would delete Eggs.
  await store.rename('Long trip');
  await store.add('Milk').saved;
  expect(await onServer()).toMatchObject({ fileName: 'Long trip' });
  expect(await textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Eggs', 'Milk']);
});

test('what two people add while one is offline is merged, and the open list shows it', async () => {
  const store = await open();
  phone.goOffline();
  await store.add('Milk').saved;
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  await phone.goOnline();
  // Which of Milk and Eggs comes first isn't settled here, hence `arrayContaining` and the sorting
  // at the end.
  await expect.poll(() => textsOnServer()).toEqual(expect.arrayContaining(['Tent', 'Milk', 'Eggs']));
  await expect.poll(() => texts(store)).toEqual(await textsOnServer());
  await store.add('Bread').saved;
  expect((await textsOnServer()).sort()).toEqual(['Boots', 'Bread', 'Eggs', 'Map', 'Milk', 'Tent']);
});

test('without a connection a list opens with the newest items that the phone has', async () => {
  await open();
  leave();
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  // Refreshes with different filters leave separate stored copies. This one is taken before the
  // tick, the one for the workspace after it, so they differ in Tent. Opening offline must pick
  // the later copy, which shows Tent as done and therefore at the end.
  await phone.app.refreshAppData({ filter: {}, force: true });
  const [tent] = (await onServer()).items;
  const tick = { done: true, revision: 1, itemRevision: 0, completionMode: 'shared' };
  await other.patch(`/api/checklists/${trip}/items/${tent._id}/progress`, tick);
  const { workspaceId } = await onServer();
  await phone.app.refreshAppData({ filter: { workspaceId }, force: true });
  phone.goOffline();
  const store = await open();
  expect([texts(store), doneOnes(store)]).toEqual([['Map', 'Boots', 'Eggs', 'Tent'], ['Tent']]);
});

test('a list opens again with what was just saved, though the phone has no other copy of it', async () => {
  // Signing out and in without a refresh leaves the phone without the copies that the setup had
  // stored. As the route is cut off later on, Milk can come from nothing but what the opening and
  // the save have stored.
  await phone.signOut();
  await phone.signIn(ANNA);
  const store = await open();
  await store.add('Milk').saved;
  leave();
  await phone.server.control.trouble({ path: '/api/checklists/*/detail', drop: 'before' });
  expect(texts(await open())).toContain('Milk');
});

test('what was added without a connection is there when the list is opened again', async () => {
  await open();
  leave();
  phone.goOffline();
  for (const text of ['Milk', 'Eggs']) {
    // Each round opens a new store. The second has to begin with Milk, though the server hasn't
    // got it yet, or its save would be based on a list without Milk.
    const store = await open();
    await store.add(text).saved;
    leave();
  }
  await phone.goOnline();
  expect(await textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk', 'Eggs']);
});

test('what is added to an open list that is older than the stored copy deletes nothing', async () => {
  const store = await open();
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  // This brings Eggs into the stored copy, while the open store still has Tent, Map, Boots. If the
  // save were worked out by comparing the two, Eggs would look like something the person had
  // removed.
  await phone.app.refreshAppData({ filter: {}, force: true });
  phone.goOffline();
  await store.add('Milk').saved;
  await phone.goOnline();
  await expect
    .poll(async () => (await textsOnServer()).sort())
    .toEqual(['Boots', 'Eggs', 'Map', 'Milk', 'Tent']);
});

test('what waits behind a save that is refused twice keeps what was added in that one', async () => {
  const store = await open();
  phone.goOffline();
  await store.add('Milk').saved;
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  const send = device.fetch;
  let saves = 0;
  device.fetch = async (url, init) => {
    // The first save is outdated because of Eggs. The second is held here until Bread has been
    // added on the phone and Jam on the server, which makes it outdated too. Bread waits behind a
    // save that carries Milk, so giving that one up must not lose Milk.
    if (init?.method === 'PUT' && ++saves === 2) {
      await store.add('Bread').saved;
      await saveElsewhere((items) => [...items, { text: 'Jam' }]);
    }
    return send(url, init);
  };
  await phone.goOnline();
  const all = ['Boots', 'Bread', 'Eggs', 'Jam', 'Map', 'Milk', 'Tent'];
  await expect.poll(async () => (await textsOnServer()).sort()).toEqual(all);
});

test('what was chosen in a conflict stays when the open list is changed before the server has it', async () => {
  const store = await open();
  phone.goOffline();
  store.reword(find(store, 'Tent'), 'Big tent');
  store.reword(find(store, 'Map'), 'New map');
  await store.add('Milk').saved;
  // Of the three changes made offline, this clashes with the one to Tent alone. New map and Milk
  // must not be lost with the question about it.
  await saveElsewhere(([tent, ...rest]) => [{ ...tent, text: 'Small tent' }, ...rest]);
  await phone.goOnline();
  await expect.poll(() => texts(store)).toContain('Small tent');
  const [conflict] = await phone.conflicts();
  await phone.app.resolveConflict(conflict!.user_id, conflict!.conflict_id, 'local');
  // The connection goes right after the choice, so Eggs is added before the server has Big tent.
  // That save must not carry Small tent back over the chosen text.
  phone.goOffline();
  await store.add('Eggs').saved;
  await phone.goOnline();
  await expect.poll(() => textsOnServer()).toEqual(['Big tent', 'New map', 'Boots', 'Milk', 'Eggs']);
});

test('in a browser’s second window, which has no queue, both texts of an item stay', async () => {
  // Set before the restart, so that the app starts without a database, as a second browser window
  // does. With no queue to hold a question, the text typed here becomes an item of its own next to
  // the other one.
  device.hasDatabase = false;
  await phone.restart();
  const store = await open();
  const tent = find(store, 'Tent');
  await saveElsewhere(([first, ...rest]) => [{ ...first, text: 'Small tent' }, ...rest]);
  void store.reword(tent, 'Big tent');
  // Stands for a field opened after the first rewording: the same `clientId`, but Big tent as its
  // starting text. The two steps must leave one new item, Bigger tent, without a stray Big tent.
  expect(await store.reword({ ...tent, text: 'Big tent' }, 'Bigger tent')).toBe(true);
  expect(await textsOnServer()).toEqual(['Small tent', 'Map', 'Boots', 'Bigger tent']);
  expect([texts(store), said]).toEqual([await textsOnServer(), []]);
});

test('a text for an item that was made anew, since it had been deleted, replaces none that others have written there', async () => {
  const store = await open();
  const tent = find(store, 'Tent');
  await saveElsewhere(([_, ...rest]) => rest);
  // Tent no longer exists on the server, so this makes a new item at the end: Map, Boots, Big
  // tent.
  await store.reword(tent, 'Big tent');
  // The field was opened again before that was saved.
  const field = { ...tent, text: 'Big tent' };
  // The last item is the one just made anew. `field` still carries the identity of the deleted
  // one, so the store has to connect the two and notice that the text is no longer Big tent. That
  // gives a question instead of Old tent.
  await saveElsewhere((items) => [...items.slice(0, -1), { ...items.at(-1), text: 'Small tent' }]);
  await store.reword(field, 'Old tent');
  await expect.poll(() => phone.conflicts()).toHaveLength(1);
  expect(await textsOnServer()).toEqual(['Map', 'Boots', 'Small tent']);
});

test('whoever keeps their own text is asked again if others have changed theirs since', async () => {
  const store = await open();
  const reword = (text: string) => saveElsewhere(([tent, ...rest]) => [{ ...tent, text }, ...rest]);
  await reword('Small tent');
  await store.reword(find(store, 'Tent'), 'Big tent');
  await expect.poll(() => phone.conflicts()).toHaveLength(1);
  // The open question was about Small tent, and an answer to it says nothing about Small red tent.
  // The first 'local' therefore leads to a new question with the current text on the server's
  // side; the second meets an unchanged text and goes through.
  await reword('Small red tent');
  await phone.settle('local');
  const [conflict] = await phone.conflicts();
  expect(conflict).toMatchObject({
    localData: { items: [{ text: 'Big tent' }, {}, {}] },
    serverData: { items: [{ text: 'Small red tent' }, {}, {}] },
  });
  await phone.settle('local');
  expect(await textsOnServer()).toEqual(['Big tent', 'Map', 'Boots']);
});

test('the counts that home shows follow what is ticked, added and removed, without a connection too', async () => {
  const store = await open();
  // Reads the stored data, stale or not, and gives done/total, such as '1/3' once Tent is ticked.
  const counts = async () => {
    const { checklists } = (await phone.app.hydrateAppDataCache({}, { allowStale: true }))!;
    const { total, completedCount } = checklists.find(({ _id }) => _id === trip)!;
    return `${completedCount}/${total}`;
  };
  await store.toggleItem(find(store, 'Tent').clientId);
  expect(await counts()).toBe('1/3');
  phone.goOffline();
  await store.add('Lamp').saved;
  await store.add('Rope').saved;
  // Lamp and Rope make five items, one of them done. Removing the ticked Tent has to lower both
  // numbers, which gives '0/4'.
  store.remove(find(store, 'Tent').clientId);
  await store.settled();
  expect(await counts()).toBe('0/4');
  await phone.restart();
  expect(await counts()).toBe('0/4');
  await phone.goOnline();
  await phone.app.refreshAppData({ force: true });
  expect(await counts()).toBe('0/4');
});

test('an item that had a reminder takes its alerts along when it is removed', async () => {
  const { subscribeReminderChanges } = await import('@/data/resource-caches');
  const store = await open();
  const at = new Date(Date.now() + 3_600_000).toISOString();
  await other.post('/api/reminders', {
    title: 'Tent',
    source: { type: 'checklistItem', id: trip, itemId: find(store, 'Tent')._id },
    audience: { type: 'self' },
    timing: { mode: 'absolute', absolute: at, timeZone: 'UTC' },
    recurrence: { frequency: 'once' },
    alerts: { type: 'notification', offsetsMinutes: [0] },
  });
  expect((await phone.app.api.getReminders()).items).toHaveLength(1);
  const left: unknown[] = [];
  const stop = subscribeReminderChanges(
    () => void phone.app.api.getReminders().then(({ items }) => left.push(items)),
  );
  await store.remove(find(store, 'Map').clientId);
  await store.remove(find(store, 'Tent').clientId);
  // Exactly one entry may come, with no reminders in it. If the removal of Map, which has no
  // reminder, announced a change as well, a list that still holds Tent's reminder could come
  // first.
  await vi.waitFor(() => expect(left).toEqual([[]]));
  stop();
});

test('after an own drag, the order of a colleague still shows', async () => {
  const store = await open();
  const [tent, map, boots] = store.get().items;
  // The own order must not cover up later ones. Eggs is placed behind Boots, Tent, Map, but once
  // the colleague has moved Boots to the end, the server's order wins, both in the stored copy and
  // in the store where the drag was made.
  store.arrange([boots!, tent!, map!], true);
  await expect.poll(() => store.isBusy()).toBe(false);
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  await store.load();
  expect(texts(store)).toEqual(['Boots', 'Tent', 'Map', 'Eggs']);
  await saveElsewhere(([first, ...rest]) => [...rest, first!]);
  await phone.app.refreshAppData({ filter: {}, force: true });
  phone.goOffline();
  expect(texts(await open())).toEqual(['Tent', 'Map', 'Eggs', 'Boots']);
  await phone.goOnline();
  await store.load();
  expect(texts(store)).toEqual(['Tent', 'Map', 'Eggs', 'Boots']);
});

test('a tick leaves newer words and the ticks of others in every copy', async () => {
  const store = await open();
  await saveElsewhere(([tent, ...rest]) => [{ ...tent, text: 'Big tent' }, ...rest]);
  const { items, workspaceId } = await onServer();
  const tick = { done: true, revision: 1, itemRevision: 0, completionMode: 'shared' };
  await other.patch(`/api/checklists/${trip}/items/${items[1]._id}/progress`, tick);
  // Two filters make two stored copies, hence the two equal lists expected below. The store reads
  // nothing anew and still has Tent and an unticked Map, so writing its own view into the copies
  // would undo Big tent and the other tick.
  for (const filter of [{ workspaceId }, {}]) await phone.app.refreshAppData({ filter, force: true });
  await store.toggleItem(find(store, 'Boots').clientId);
  const inCopies = phone.app
    .getAppDataCopies()
    .map((data) => data.checklists.find(({ _id }) => _id === trip)?.items)
    .map((known) => known?.map(({ text, done }) => (done ? `${text}, done` : text)));
  expect(inCopies).toEqual(Array(2).fill(['Big tent', 'Map, done', 'Boots, done']));
});

test('a failed save keeps the list, and the next one takes everything along', async () => {
  const store = await open();
  // One failure is enough to refuse Milk. The store still owes it to the server: reading the list
  // again doesn't wipe it out, and the save for Bread carries both.
  await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', status: 500, times: 1 });
  expect(await store.add('Milk').saved).toBe(false);
  expect([texts(store).at(-1), said]).toEqual(['Milk', ['checklistDetail.errors.updateFailed']]);
  await store.load();
  expect(texts(store).at(-1)).toBe('Milk');
  await store.add('Bread').saved;
  expect((await textsOnServer()).slice(-2)).toEqual(['Milk', 'Bread']);

  // Once the list was left, a refused save becomes a conflict for the user to decide.
  await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', status: 422 });
  expect(await store.add('Jam').saved).toBe(false);
  leave();
  await store.settled();
  await phone.app.runSyncEngine();
  expect(JSON.stringify(await phone.conflicts())).toContain('Jam');

  // The same goes for a new list that has nothing but a name.
  const { workspaceId } = await onServer();
  await phone.server.control.trouble({ path: '/api/checklists', method: 'POST', status: 422 });
  const named = await open({ name: 'New', origin: { workspaceId } });
  await named.rename('Shopping');
  leave();
  await named.settled();
  await phone.app.runSyncEngine();
  expect(JSON.stringify(await phone.conflicts())).toContain('Shopping');
});

test('what could not be saved is sent after the phone has ended the app', async () => {
  const store = await open();
  const { id } = await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', status: 500 });
  expect(await store.add('Milk').saved).toBe(false);
  device.setAppState('background');
  // The unsaved list has to be in the queue once the app is in the background. The restart waits
  // for that entry, because what is merely in memory ends with the app.
  await expect.poll(async () => (await phone.queue()).length).toBe(1);
  await phone.restart();
  await phone.server.control.calm(id);
  await phone.app.retryFailedSync();
  await expect.poll(() => textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk']);
});

test('what is added to a list that others have changed is kept when the list can’t be read just then', async () => {
  const store = await open();
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  const { id } = await phone.server.control.trouble({ path: '/api/checklists/*/detail', drop: 'before' });
  // The save is outdated because of Eggs, and the newer items can't be read to merge with. It
  // still counts as saved, without an alert, because the device keeps it until the merge is
  // possible.
  expect([await store.add('Milk').saved, said]).toEqual([true, []]);
  await phone.restart();
  await phone.server.control.calm(id);
  await phone.app.retryFailedSync();
  await expect
    .poll(async () => (await textsOnServer()).sort())
    .toEqual(['Boots', 'Eggs', 'Map', 'Milk', 'Tent']);
});

test('what a closing view still adds is known where the list opens at the same moment', async () => {
  const { checklistStore, showList } = await import('./open-lists');
  const before = checklistStore({ id: trip }, feedback);
  const close = showList(before, ON_SCREEN);
  await before.load();
  phone.goOffline();
  // The addition comes after the closing, and `after` is made in the same turn, so no request for
  // Milk can have finished. Bread must still land behind Milk, which shows that the second view
  // knew of it.
  close();
  void before.add('Milk');
  const after = checklistStore({ id: trip }, feedback);
  showList(after, ON_SCREEN);
  await after.showStored();
  await after.add('Bread').saved;
  await phone.goOnline();
  await expect.poll(() => textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk', 'Bread']);
});

test('what a full phone could not keep is saved when the connection is back, though the list was left', async () => {
  const { checklistStore, showList } = await import('./open-lists');
  const store = checklistStore({ id: trip }, feedback);
  const close = showList(store, ON_SCREEN);
  await store.load();
  phone.goOffline();
  // With neither a connection nor room on the device, Milk lives in memory alone. `saved` reports
  // the failure, yet closing the list must not discard the change, since it has to go out once the
  // connection is back.
  device.refusesWrite = () => true;
  const { saved } = store.add('Milk');
  close();
  expect(await saved).toBe(false);
  device.refusesWrite = null;
  await phone.goOnline();
  await expect.poll(() => textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk']);
});

test('a photo that comes while the list is being saved stays', async () => {
  const store = await open();
  const { imageFiles } = await import('@/platform/pictures/image-editor.node');
  const photo = { uri: 'tent.jpg', width: 80, height: 60 };
  imageFiles.set(photo.uri, photo);
  // The answer comes 200 ms late, so that the photo is added in between. It belongs to a list that
  // was sent without the photo and must not replace the item on screen.
  await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', delay: 200, times: 1 });
  const milk = store.add('Milk');
  await store.addPhoto(find(store, 'Tent').clientId, photo);
  await milk.saved;
  expect(find(store, 'Tent').images).toHaveLength(1);
  // The server's item knows nothing of the photo before the list is saved again.
  const { _id } = find(store, 'Tent');
  const { body } = await other.patch(`/api/checklists/${trip}/items/${_id}`, { priority: 'high' });
  store.putItem(body.item);
  expect(find(store, 'Tent')).toMatchObject({ priority: 'high', images: [expect.any(String)] });
});

test('an item that has got more photos than the app adds blocks no save of its list', async () => {
  const { _id } = (await onServer()).items[0];
  const photo = { name: 'tent.jpg', type: 'image/jpeg', data: 'data:image/jpeg;base64,AAAA' };
  // Six photos are attached through the server, past the number that the app itself would add. If
  // a save were checked against that number, Tent would block Milk.
  for (let count = 0; count < 6; count += 1) {
    await other.post('/api/files', { ...photo, taskId: `checklist:${trip}:${_id}` });
  }
  const store = await open();
  expect(find(store, 'Tent').images).toHaveLength(6);
  expect(await store.add('Milk').saved).toBe(true);
});

test('ticked items keep their places until no box is tapped for a while', async () => {
  const store = await open();
  // Faked after `open`, which so runs in real time, and limited to the timeouts, so promises go on
  // as usual. The wait starts anew with each tap: 5800 ms after the first tap but 2900 after the
  // second, nothing has moved; 200 ms more make 3100 since the last tap, and both items go below
  // Boots.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const tick = (text: string) => void store.toggleItem(find(store, text).clientId);
  tick('Tent');
  vi.advanceTimersByTime(2900);
  tick('Map');
  vi.advanceTimersByTime(2900);
  expect(texts(store)).toEqual(['Tent', 'Map', 'Boots']);
  vi.advanceTimersByTime(200);
  expect(texts(store)).toEqual(['Boots', 'Tent', 'Map']);
  vi.useRealTimers();
});

test.each(['before', 'after'])(
  'an item that is added just %s a sign-out waits for its owner',
  async (when) => {
    const store = await open();
    await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
    // In the 'before' case the item is added in the same turn in which the sign-out starts.
    // Otherwise `added` is false, and the addition below happens when nobody is signed in. Eggs
    // makes the save outdated, so after the next sign-in it has to be merged, not just sent.
    const added = when === 'before' && store.add('Milk');
    const out = phone.signOut();
    if (when === 'after') await out;
    expect(await (added || store.add('Milk')).saved).toBe(true);
    await out;
    leave();
    await phone.signIn(ANNA);
    await expect
      .poll(async () => (await textsOnServer()).sort())
      .toEqual(['Boots', 'Eggs', 'Map', 'Milk', 'Tent']);
    expect(said).toEqual([]);
  },
);

test('what is changed offline is there after a restart, and has its ids once it was sent', async () => {
  let store = await open();
  const [tent] = (await onServer()).items;
  await other.patch(`/api/checklists/${trip}/items/${tent._id}`, { dueDate: '2030-01-01T00:00:00.000Z' });
  await store.load();
  phone.goOffline();
  const { clientId, saved } = store.add('Milk');
  await saved;
  // Milk hasn't reached the server, so its tick can be kept as part of the new item. Map is
  // already there and its tick needs the server, so offline it fails; that is the single alert
  // expected below.
  await store.toggleItem(clientId);
  await store.toggleItem(find(store, 'Map').clientId);
  expect(said).toEqual(['checklistDetail.errors.progressFailed']);

  await phone.restart();
  store = await open();
  expect(texts(store)).toEqual(['Tent', 'Map', 'Boots', 'Milk']);
  // Taken after the restart. When the `_id` arrives, the row has to keep this id, and the tick
  // made offline has to be on the same item.
  const shown = find(store, 'Milk').clientId;
  store.reword(find(store, 'Milk'), 'Oat milk');
  await phone.goOnline();
  await expect.poll(() => find(store, 'Oat milk')?._id).toBeTruthy();
  expect([find(store, 'Oat milk').clientId, doneOnes(store)]).toEqual([shown, ['Oat milk']]);
  expect(await textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Oat milk']);
});

test('a text from the screen of an item waits for the connection with its list', async () => {
  const { beginRewording } = await import('./reword-item');
  const reworded = { before: 'Tent', text: 'Big tent' };
  const [tent] = (await onServer()).items;
  phone.goOffline();
  // The phone has a copy of Trip, so the text can be kept offline. It has none for the second id,
  // so `keep` gives false there, without an alert.
  expect(await beginRewording(trip, tent._id, feedback).keep(reworded)).toBe(true);
  expect(await beginRewording('f'.repeat(24), tent._id, feedback).keep(reworded)).toBe(false);
  await phone.restart();
  await phone.goOnline();
  expect([await textsOnServer(), said]).toEqual([['Big tent', 'Map', 'Boots'], []]);

  // If somebody has deleted the item, the text goes into a new one.
  await saveElsewhere((items) => items.slice(1));
  const again = await import('./reword-item');
  await phone.app.refreshAppData({ force: true });
  const rewording = again.beginRewording(trip, tent._id, feedback);
  await rewording.keep({ before: 'Big tent', text: 'Biggest tent' });
  expect(await textsOnServer()).toEqual(['Map', 'Boots', 'Biggest tent']);
});

test('a text that is typed on the screen of an item while the sign-in ends waits for its owner', async () => {
  const { beginRewording } = await import('./reword-item');
  const [tent] = (await onServer()).items;
  const rewording = beginRewording(trip, tent._id, feedback);
  await phone.signOut();
  await phone.signIn(BEN);
  // Begun under Anna and finished under Ben. The text has to stay with Anna: Ben gets no copy of
  // her list, and the server keeps Tent until she is back.
  expect(await rewording.keep({ before: 'Tent', text: 'Big tent' })).toBe(true);
  const { newestCopy } = await import('@/data/resource-caches');
  expect([newestCopy('checklist', trip), await textsOnServer()]).toEqual([null, ['Tent', 'Map', 'Boots']]);
  await phone.signOut();
  await phone.signIn(ANNA);
  expect([await textsOnServer(), said]).toEqual([['Big tent', 'Map', 'Boots'], []]);
});

test('a text saved on the screen of an item is not undone by a save of its list at the same moment', async () => {
  const { saveItemText } = await import('./reword-item');
  const store = await open();
  // Not awaited, so the text of the single item and the list with Milk are on their way together.
  // The store was opened with Tent, and its save must not bring that word back over Big tent.
  const text = saveItemText(trip, find(store, 'Tent')._id!, 'Big tent');
  await Promise.all([text, store.add('Milk').saved]);
  expect(await textsOnServer()).toEqual(['Big tent', 'Map', 'Boots', 'Milk']);
});

test('an open list is read anew when the connection is back', async () => {
  const store = await open();
  phone.goOffline();
  await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  await phone.goOnline();
  // Nothing calls `load` here, so the store has to react to the connection by itself.
  await expect.poll(() => texts(store)).toEqual(['Tent', 'Map', 'Boots', 'Eggs']);
});

test('a tick against an old revision is sent once more, and a second refusal takes it back', async () => {
  const store = await open();
  const refuse = (times: number) =>
    phone.server.control.trouble({
      path: '/api/checklists/*/items/*/progress',
      status: 409,
      code: 'ITEM_REVISION_CONFLICT',
      times,
    });
  // One refusal is covered by the second attempt, so the tick stays and nothing is said. Two
  // refusals, as set up below, use up both attempts: the tick on Map is withdrawn and an alert
  // comes.
  await refuse(1);
  const ticking = store.toggleItem(find(store, 'Tent').clientId);
  // The item keeps its place for a moment, and a second press does nothing.
  const completedByName = store.get().viewer?.fullName;
  expect(find(store, 'Tent')).toMatchObject({ done: true, completionAnimating: true, completedByName });
  void store.toggleItem(find(store, 'Tent').clientId);
  await ticking;
  expect([doneOnes(store), said]).toEqual([['Tent'], []]);

  await refuse(2);
  // This save runs beside the refused tick, and its answer must not put the tick back on Map.
  const milk = store.add('Milk');
  await store.toggleItem(find(store, 'Map').clientId);
  expect(said).toEqual(['checklistDetail.errors.progressFailed']);
  await milk.saved;
  expect(doneOnes(store)).toEqual(['Tent']);
  // Ticked items move down about three seconds after the last tap, in real time here. The default
  // limit of `expect.poll`, one second, would be too short.
  await expect.poll(() => texts(store), { timeout: 5000 }).toEqual(['Map', 'Boots', 'Milk', 'Tent']);
});

test('in a task a tick whose answer was lost stays, and the ticks of others come by themselves', async () => {
  const store = await open({ id: trip }, IN_TASK);
  // The server takes the tick, but the phone sees a failed request. Undoing the tick on that
  // ground would show something other than what the server has.
  await phone.server.control.trouble({
    path: '/api/checklists/*/items/*/progress',
    method: 'PATCH',
    drop: 'after',
    times: 1,
  });
  await store.toggleItem(find(store, 'Tent').clientId);
  expect([doneOnes(store), said]).toEqual([['Tent'], []]);

  const [, map] = (await onServer()).items;
  const tick = { done: true, revision: 1, itemRevision: 0, completionMode: 'shared' };
  await other.patch(`/api/checklists/${trip}/items/${map._id}/progress`, tick);
  await store.refreshSharedProgress();
  expect(doneOnes(store)).toEqual(['Tent', 'Map']);
  // No row moves away under the finger of whoever is ticking.
  expect(texts(store)).toEqual(['Tent', 'Map', 'Boots']);
});

/** Lets time pass until the work is over. */
async function playOut(work: Promise<unknown>) {
  const outcome = work.then(() => 'over');
  // `setImmediate` isn't faked by the callers, so each round gives real input and output a turn
  // before the clock moves by 100 ms. While the work goes on, the race gives undefined: 7 s of
  // waiting take about 70 rounds. If `setImmediate` were faked too, this would hang. If the work
  // fails, the race rejects and the error reaches the test.
  while ((await Promise.race([outcome, new Promise((resolve) => setImmediate(resolve))])) !== 'over') {
    await vi.advanceTimersByTimeAsync(100);
  }
}

test('a tick that the server took stays, though a gateway answered in its place and fails for some seconds', async () => {
  const store = await open();
  // `Date` is faked along with the timeouts, so that time read from the clock and time waited for
  // move together.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  const online = device.fetch;
  let failures = 0;
  // The request reaches the server first, then its answer may be swapped. A PATCH sets the count
  // to 3, so its own answer and the next two become 504; another PATCH would start the count anew.
  // A 504 must therefore not be taken as proof that the tick is absent.
  device.fetch = async (url, init) => {
    const answer = await online(url, init);
    if (init.method === 'PATCH') failures = 3;
    return failures-- > 0 ? Response.json({ message: 'Busy' }, { status: 504 }) : answer;
  };
  await playOut(store.toggleItem(find(store, 'Tent').clientId));
  vi.useRealTimers();
  device.fetch = online;
  expect([doneOnes(store), said]).toEqual([['Tent'], []]);
});

// The numbers are the seconds an answer takes and the seconds the line stands still; the last
// value says whether the tick reaches the server. A negative standstill begins once the server has
// handled the tick, a positive one at the start.
test.each([
  ['needs 3 s for each answer', 3, 0, true],
  ['needs 7 s for each answer', 7, 0, false],
  ['stands still for 4 s', 0, 4, true],
  ['stands still for 20 s once the tick is sent', 0, -20, true],
])(
  'on a line that %s, a tick is undone only if the server lacks it',
  async (_, delay, standstill, arrives) => {
    const store = await open();
    vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
    const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, 1000 * seconds));
    const online = device.fetch;
    // Created after the timers were faked, so it runs on the fake clock. A negative number waits
    // for nothing, which leaves the line open until the tick is sent.
    let movesOn = pause(standstill);
    device.fetch = async (url, init) => {
      await movesOn;
      await pause(delay / 2);
      // Half the delay lies before the server and half after it. A request given up by the middle,
      // 3.5 s into an answer of 7 s, ends here and isn't carried out. One given up later has been
      // carried out, though the app didn't wait for the answer.
      if (init.signal?.aborted) throw new Error('aborted');
      const answer = await online(url, init);
      if (init.method === 'PATCH' && standstill < 0) movesOn = pause(-standstill);
      await movesOn;
      await pause(delay / 2);
      return answer;
    };
    await playOut(store.toggleItem(find(store, 'Tent').clientId));
    vi.useRealTimers();
    device.fetch = online;
    // Asks the server directly, once real time and the plain `fetch` are back. An item without
    // progress may have no entry, hence the `?.` below.
    const [tent] = (await other.get(`/api/checklists/${trip}/progress`)).body.items;
    expect(!!tent?.done).toBe(arrives);
    expect([doneOnes(store), said.length]).toEqual(arrives ? [['Tent'], 0] : [[], 1]);
  },
);

test('with approval required, a tick asks for it, but not if the item was just sent back', async () => {
  const id = phone.server.ids.checklists.Boxes!;
  const store = await open({ id });
  // Collects what the person could have seen at each notification. A tick that flashed up before
  // it turned into a request for approval would leave `true` in the set.
  const seen = new Set<boolean>();
  store.subscribe(() => seen.add(!!find(store, 'Books').done));
  const tick = () =>
    store.toggleItem(find(store, 'Books').clientId, { requireApproval: true, canReview: false });
  await tick();
  expect([find(store, 'Books').reviewState, [...seen]]).toEqual(['pending', [false]]);

  const review = { action: 'request_changes', note: 'Too heavy' };
  const ben = await phone.server.signIn(BEN);
  await ben.post(`/api/checklists/${id}/items/${find(store, 'Books')._id}/review`, review);
  // The store doesn't know yet that Ben has sent the item back, so this tap is refused and brings
  // his note to the screen. The next tap is made with the note in view and counts as a new
  // request.
  await tick();
  expect(said).toEqual(['checklistDetail.errors.progressFailed']);
  expect(find(store, 'Books')).toMatchObject({ reviewState: 'changes_requested', reviewNote: 'Too heavy' });
  await tick();
  expect([find(store, 'Books').reviewState, [...seen]]).toEqual(['pending', [false]]);
});

test('a new completion type begins without ticks, also when the list can’t be read then', async () => {
  const store = await open();
  await store.toggleItem(find(store, 'Tent').clientId);
  // The route stays broken, so the new mode, revision 2 and the cleared tick can't come from
  // reading the list afterwards. They have to follow from the change itself.
  await phone.server.control.trouble({ path: '/api/checklists/*/detail', status: 500 });
  await store.changeMode('individual');
  expect([store.get().mode, store.get().revision, doneOnes(store)]).toEqual(['individual', 2, []]);
  expect(said).toEqual(['checklistDetail.errors.refreshFailed']);
});

/**
 * The stores start at different stages: a list that the server has, one that nobody has asked for
 * yet, and one whose creation is under way when the store opens.
 */
const openers: Record<string, (workspaceId: string) => Promise<ChecklistStore>> = {
  'a list': () => open(),
  'a new list': (workspaceId) => open({ name: 'Food', origin: { workspaceId } }),
  'a list that a task is just getting': async (workspaceId) => {
    const creationKey = 'op:01a2bdee-0000-7000-8000-000000000000';
    const fields = { fileName: 'Food', items: [] };
    // The same key goes with the request and to the store, so a creation whose answer never came
    // can be repeated without making a second list.
    const creation = phone.app.api.createChecklist(fields, workspaceId, { idempotencyKey: creationKey });
    return open({ name: 'Food', creation, creationKey }, IN_TASK);
  },
};

test.each(Object.keys(openers).flatMap((which) => [true, false].map((isHeard) => [which, isHeard] as const)))(
  'what is done in %s behind a save is there once after a browser page has closed (the server heard of it: %s)',
  async (which, isHeard) => {
    const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
    // An existing list is opened before the page starts to close. A new one is opened inside
    // `closePage`, so that its creation is caught by the closing as well.
    const known = which === 'a list' ? await openers[which]!(workspaceId) : null;
    await phone.closePage(async () => {
      const store = known ?? (await openers[which]!(workspaceId));
      void store.add('Milk');
      // Gives the event loop a turn, so that the save with Milk can start and the next two changes
      // come behind it.
      await new Promise(setImmediate);
      void store.add('Bread');
      void store.reword(find(store, 'Milk'), 'Oat milk');
      await new Promise(setImmediate);
      void store.add('Eggs');
    }, isHeard);
    await phone.goOnline();
    await phone.queue();
    await phone.app.runSyncEngine();
    const lists = (await other.get('/api/checklists')).body.filter(
      ({ fileName }: Checklist) => fileName === (known ? 'Trip' : 'Food'),
    );
    // One inner array means one list. Oat milk in the first place shows that the new wording met
    // the same item, even if Milk had already been sent.
    expect(lists.map(({ items }: Checklist) => items?.map(({ text }) => text))).toEqual([
      [...(known ? ['Tent', 'Map', 'Boots'] : []), 'Oat milk', 'Bread', 'Eggs'],
    ]);
    expect([await phone.queue(), await phone.conflicts()]).toEqual([[], []]);
  },
);

test('what waits behind a save in a list that was closed is there after a browser page has closed', async () => {
  const { checklistStore, showList } = await import('./open-lists');
  const store = checklistStore({ id: trip }, feedback);
  const close = showList(store, ON_SCREEN);
  await store.load();
  await phone.closePage(async () => {
    void store.add('Milk');
    await new Promise(setImmediate);
    void store.add('Bread');
    // Closed with Bread still waiting behind Milk's save, so the changes of a list that is no
    // longer shown have to be kept as well.
    close();
  }, false);
  await phone.goOnline();
  await phone.queue();
  await phone.app.runSyncEngine();
  expect(await textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk', 'Bread']);
});

test.each([true, false])(
  'what is added while the app is only left is there once (with a database: %s)',
  async (has) => {
    device.hasDatabase = has;
    await phone.restart();
    const store = await open();
    await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', delay: 100, times: 1 });
    void store.add('Milk');
    await new Promise(setImmediate);
    void store.add('Bread');
    // Milk's save takes 100 ms longer and is still running here. Whatever is kept or sent on
    // leaving the app can overlap with it, and no item may arrive twice.
    device.setAppState('background');
    void store.add('Eggs');
    await store.settled();
    device.setAppState('active');
    await phone.app.runSyncEngine();
    await expect.poll(() => textsOnServer()).toEqual(['Tent', 'Map', 'Boots', 'Milk', 'Bread', 'Eggs']);
    await store.load();
    expect(texts(store)).toEqual(['Tent', 'Map', 'Boots', 'Milk', 'Bread', 'Eggs']);
  },
);

test.each(['only read the list', 'sent the tick', 'lost its answer'])(
  'a tick is there after a browser page has closed that had %s',
  async (done) => {
    const store = await open();
    // Taken before the page starts to close, while `hold` below is what is in place inside
    // `closePage`. Requests use the plain one until the decisive request, and `hold` from there
    // on.
    const { fetch } = device;
    await phone.closePage(async () => {
      let isLost = false;
      const isSent = new Promise<void>((resolve) => {
        const hold = device.fetch;
        device.fetch = (...request) => {
          const isTick = request[1]?.method === 'PATCH';
          // The tick is rejected without being passed on, which to the app looks like an answer
          // lost on the way. The request after it settles `isSent`, so the page closes when the
          // app has begun to react to the failure.
          if (isTick && done === 'lost its answer') {
            isLost = true;
            return Promise.reject(new TypeError('Network request failed'));
          }
          if (isTick || isLost) resolve();
          return isTick || isLost || done === 'only read the list' ? hold(...request) : fetch(...request);
        };
      });
      void store.toggleItem(find(store, 'Map').clientId);
      // In the first case the test doesn't ask for the tick to leave, so waiting for it might not
      // end.
      if (done !== 'only read the list') await isSent;
    });
    await phone.goOnline();
    expect(doneOnes(await open())).toEqual(['Map']);
    await phone.app.runSyncEngine();
    const { items } = (await other.get(`/api/checklists/${trip}/progress`)).body;
    expect(items.filter(({ done }: { done: boolean }) => done)).toHaveLength(1);
    expect([await phone.queue(), await phone.conflicts()]).toEqual([[], []]);
  },
);

test.each([
  ['ticked', [true], 0],
  ['ticked and unticked', [true, false], 1],
])(
  'after a closed page, a tick of what was %s elsewhere is asked about only if both differ',
  async (_, ticks, asked) => {
    const store = await open();
    const { clientId, _id } = find(store, 'Map');
    await phone.closePage(() => void store.toggleItem(clientId), false);
    // The index serves as the revision: the first tick is made against 0, the second against 1.
    // After [true] the server agrees with the person and nothing is asked. After [true, false] it
    // says not done, against the person's tick, and one question comes.
    for (const [itemRevision, done] of ticks.entries()) {
      await other.patch(`/api/checklists/${trip}/items/${_id}/progress`, { done, itemRevision });
    }
    await phone.goOnline();
    expect(await phone.conflicts()).toHaveLength(asked);
    if (asked) await phone.settle('local');
    expect([await phone.queue(), await phone.conflicts()]).toEqual([[], []]);
    expect(doneOnes(await open())).toEqual(['Map']);
  },
);

test('the device keeps what a save was refused with until the next one is kept', async () => {
  const store = await open();
  const tent = find(store, 'Tent');
  await saveElsewhere(([first, ...rest]) => [{ ...first, text: 'Small tent' }, ...rest]);
  // Watches from before the first edit. Between the refused save and the next one there must be no
  // moment when Milk or Big tent is in memory alone.
  const wasMissing = phone.watchKept();
  void store.add('Milk');
  await store.reword(tent, 'Big tent');
  expect(await textsOnServer()).toEqual(['Small tent', 'Map', 'Boots', 'Milk']);
  expect(['Milk', 'Big tent'].filter(wasMissing)).toEqual([]);
});

test.each([
  [
    'is there once, though others have changed the list since',
    false,
    ['Boots', 'Eggs', 'Map', 'Milk', 'Tent'],
  ],
  ['goes if it is removed again', true, ['Boots', 'Map', 'Tent']],
])('in a second window, an item whose answer was lost %s', async (_, isRemoved, left) => {
  device.hasDatabase = false;
  await phone.restart();
  const store = await open();
  const { fetch } = device;
  device.fetch = async (url, init) => {
    if (init.method !== 'PUT') return fetch(url, init);
    // Put back before the request goes out, so this happens to one PUT. The server carries it out
    // while the store sees a failure, so Milk is there without the store knowing.
    device.fetch = fetch;
    await fetch(url, init);
    throw new TypeError('Network request failed');
  };
  const { clientId, saved } = store.add('Milk');
  expect(await saved).toBe(false);
  // At the next try, the server fails.
  await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', status: 500, times: 1 });
  store.retry();
  await store.settled();
  // Forgetting Milk on the phone wouldn't be enough, since the server got it at the first try; the
  // removal has to be sent. In the other case the retry has to recognise that Milk, although Eggs
  // has changed the list since.
  if (isRemoved) store.remove(clientId);
  else await saveElsewhere((items) => [...items, { text: 'Eggs' }]);
  store.retry();
  await store.settled();
  expect((await textsOnServer()).toSorted()).toEqual(left);
});

test('the device has what is typed while a new list is on its way at each moment', async () => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  const store = await open({ origin: { workspaceId } });
  const wasMissing = phone.watchKept();
  const { fetch } = device;
  device.fetch = async (...request) => {
    // The wrapper serves one request: `fetch` is back before the edits below, so requests they
    // cause aren't held up.
    device.fetch = fetch;
    void store.rename('Bazaar');
    void store.add('Eggs');
    // The request isn't sent until Eggs is in the device's storage. A store that wrote changes
    // down after the answer would fail here, since the answer can't come first.
    await vi.waitFor(() => expect([...device.keyValues.values()].join()).toContain('Eggs'));
    return fetch(...request);
  };
  await store.rename('Market');
  await store.settled();
  const lists = (await other.get('/api/checklists')).body as Checklist[];
  const made = lists.find(({ fileName }) => fileName === 'Bazaar');
  expect(made?.items?.map(({ text }) => text)).toEqual(['Eggs']);
  expect(['Bazaar', 'Eggs'].filter(wasMissing)).toEqual([]);
});

test.each([
  ['that the server refused', true],
  ['of a second window without a connection', false],
])('a new list %s outlives a crash, and is there once', async (_, isRefused) => {
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  const { fetch } = device;
  if (isRefused) {
    device.fetch = async (url, init) =>
      init.method === 'POST' ? Response.json({ code: 'REFUSED' }, { status: 400 }) : fetch(url, init);
  } else {
    device.hasDatabase = false;
    await phone.restart();
    phone.goOffline();
  }
  const store = await open({ origin: { workspaceId } });
  await store.rename('Market');
  await store.add('Milk').saved;
  await store.add('Eggs').saved;
  await new Promise(setImmediate);
  device.fetch = fetch;
  // The next start has a database again. What a window without one has kept must still be found
  // and sent then.
  device.hasDatabase = true;
  await phone.restart();
  await phone.goOnline();
  await phone.queue();
  await phone.app.runSyncEngine();
  const lists = (await other.get('/api/checklists')).body as Checklist[];
  const found = lists.filter(({ fileName }) => fileName === 'Market');
  expect(found.map(({ items }) => items?.map(({ text }) => text))).toEqual([['Milk', 'Eggs']]);
});

test.each([true, false])(
  'what is typed into a new list outlives the app, though somebody else was first to create one (database: %s)',
  async (hasDatabase) => {
    device.hasDatabase = hasDatabase;
    await phone.restart();
    device.storesTextsAtOnce = true;
    const workspaceId = (await onServer()).workspaceId;
    const { cacheChecklist } = await import('@/data/resource-caches');
    // Gives the phone a copy under the id that the store will be opened with, named Ours. The cast
    // covers the fields that this record lacks.
    cacheChecklist({ _id: 'creating', fileName: 'Ours', items: [], workspaceId } as unknown as Checklist);
    await phone.closePage(async () => {
      const creation = Promise.resolve({ _id: trip } as Checklist);
      const creationKey = 'op:01a2bdee-0000-7000-8000-000000000000';
      const { createChecklistStore } = await import('./checklist-store');
      const store = createChecklistStore({ id: 'creating', creation, creationKey }, feedback);
      store.open(IN_TASK);
      // The helper `open` isn't used, as it waits for the stored copy and the read. Here Milk is
      // typed in the same turn in which the store opens.
      void store.showStored();
      void store.add('Milk');
      await vi.waitFor(() => expect([...device.keyValues.values()].join()).toContain('Milk'));
      device.hasDatabase = true;
    });
    await phone.queue();
    await phone.app.runSyncEngine();
    const lists = (await other.get('/api/checklists')).body as Checklist[];
    const texts = lists.map(({ fileName, items }) => [fileName, ...items!.map(({ text }) => text)].join(' '));
    // Although the creation resolves to Trip, Milk ends up in a list with the name that the person
    // saw, and Trip keeps its three items.
    expect(texts).toContain('Ours Milk');
    expect(await textsOnServer()).toEqual(['Tent', 'Map', 'Boots']);
  },
);

test('what is added offline to a list that somebody else was first to create goes into it', async () => {
  const creation = Promise.resolve({ _id: trip } as Checklist);
  const store = await open({
    id: 'creating',
    creation,
    creationKey: 'op:01a2bdee-0000-7000-8000-000000000000',
  });
  // The store is given time to learn of Trip and to read its items, so what is added offline
  // afterwards belongs to Trip and still does after the restart.
  await store.named();
  await store.load();
  phone.goOffline();
  expect(await store.add('Milk').saved).toBe(true);
  await phone.restart();
  await phone.goOnline();
  expect([await textsOnServer(), said]).toEqual([['Tent', 'Map', 'Boots', 'Milk'], []]);
});

test.each(['while it is open', 'just before the app ends', 'without a connection'])(
  'what is typed in a list after the right to edit it was withdrawn, %s, becomes a list of its own',
  async (when) => {
    const owner = await phone.server.signIn(BEN);
    const { body } = await owner.post('/api/checklists', {
      fileName: 'Shop',
      items: [{ text: 'Milk' }, { text: 'Eggs' }, { text: 'Bread' }],
    });
    const shares = `/api/resources/checklist/${body._id}/shares`;
    const anna = phone.server.ids.people[ANNA]!;
    const permissions = ['view', 'edit'];
    await owner.post(shares, { userIds: [anna], permissions });
    const store = await open({ id: body._id });
    // Offline before the right is withdrawn, so the phone can't learn of it until the connection
    // is back.
    if (when === 'without a connection') phone.goOffline();
    await owner.delete(`${shares}/${anna}`);
    await owner.post(shares, { userIds: [anna], permissions: ['view'] });

    // Reversed, the list reads Bread, Eggs, Milk. With Jam added at the end and Eggs reworded it
    // becomes Bread, Ten eggs, Milk, Jam.
    store.arrange([...store.get().items].reverse(), true);
    await store.add('Jam').saved;
    await store.reword(find(store, 'Eggs'), 'Ten eggs');
    if (when === 'without a connection') {
      // Jam hasn't reached the server, so its tick can be kept with the item. That is why Jam is
      // done in the copy in this case alone.
      await store.toggleItem(find(store, 'Jam').clientId);
    } else {
      await vi.waitFor(() => expect(store.get().record?.effectivePermissions).toEqual(['view']));
      expect(texts(store)).toEqual(['Bread', 'Ten eggs', 'Milk', 'Jam']);
    }
    // The connection goes before the list is left, so after the restart the typed texts have to
    // come from what the device has kept.
    if (when === 'just before the app ends') phone.goOffline();
    leave();
    await store.settled();
    if (when === 'just before the app ends') await phone.restart();
    await phone.goOnline();
    await vi.waitFor(async () => expect(await phone.conflicts()).toHaveLength(1));
    // A copy goes into the person's own workspace, also before the phone has read which those are.
    const { refreshWorkspaces } = await import('@/data/workspaces');
    if (when !== 'without a connection')
      await refreshWorkspaces({ onSignInScreen: false, onSignedIn: () => {}, onSignedOut: () => {} });
    await phone.settle('copy');
    const lists = (await other.get('/api/checklists')).body as Checklist[];
    const own = lists.find(({ fileName }) => fileName === 'Checklist (yerel kopya)');
    // The copy holds what the person wrote, Ten eggs and Jam, in the order of the screen. Bread
    // and Milk were merely moved here and aren't taken along.
    expect(own?.items).toMatchObject([
      { text: 'Ten eggs', done: false },
      { text: 'Jam', done: when === 'without a connection' },
    ]);
    expect(await phone.queue()).toEqual([]);
  },
);
