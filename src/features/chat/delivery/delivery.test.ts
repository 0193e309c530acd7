/*
 * Tests sending, reading and reacting in a chat against a simulated phone and server, mostly when
 * something goes wrong: lost answers, refusals, restarts, sign-outs and slow lines. Faults come
 * from replacing `device.fetch`, from taking the phone offline, or from telling the server to
 * answer with an error. The tests then compare three views: what the outbox still holds, what the
 * chat shows, and what the server has really received.
 */
import { setTimeout } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const [ADA, BO] = ['ada@example.org', 'bo@example.org'];
const PICTURE = { uri: 'file:///photo.jpg', base64: btoa('picture') };
/**
 * Spread into each `send`, so that a test names only the parts it is about.
 */
const NOTHING = { text: '', image: null, attachment: null, replyTo: null };

let phone: Phone;
let thread: { type: 'task'; id: string; title: string };

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  phone = await startPhone({
    people: [{ email: ADA }, { email: BO }],
    projects: [{ name: 'House', owner: ADA, shares: { [BO]: ['view'] }, tasks: [{ title: 'Paint' }] }],
  });
  thread = { type: 'task', id: phone.server.ids.tasks.Paint!, title: 'Paint' };
  await phone.signIn(ADA);
});
// Takes back the spies on the console and on file writing, which would otherwise reach into the
// next test.
afterEach(() => vi.restoreAllMocks());

/**
 * Waits for `ready`, so that messages kept from before a restart are there. `unsent` is a function
 * because the list changes while a test runs.
 */
async function openChat() {
  const { currentOutbox } = await import('./outbox');
  const { createThread } = await import('../thread/thread');
  const outbox = currentOutbox();
  await outbox.ready;
  return { outbox, unsent: () => outbox.get().messages, thread: createThread(thread) };
}

/**
 * Asks the server as Bo, past the phone's own outbox and chat, so it tells what has really
 * arrived, oldest first.
 */
const said = async () => {
  const bo = await phone.server.signIn(BO);
  const { body } = await bo.get(`/api/comments?resourceType=task&resourceId=${thread.id}`);
  return body as { text: string; imageUrl: string | null }[];
};
const sent = async () => (await phone.changes()).filter(({ call }) => /comments|files/.test(call));

test('A message whose answer was lost arrives once', async () => {
  const { outbox, unsent, thread: chat } = await openChat();
  const { fetch } = device;
  // The request goes through before the error is thrown: the server has the message, but the phone
  // believes that sending failed. The real `fetch` is put back first, so only one answer is lost.
  device.fetch = async (url, init) => {
    const answer = await fetch(url, init);
    if (!url.endsWith('/api/comments')) return answer;
    device.fetch = fetch;
    throw new TypeError('Network request failed');
  };
  outbox.send(thread, { ...NOTHING, text: 'Hello' });
  // The message is there as soon as `send` returns. Local ids count up, so the next one is
  // 'local-2'.
  expect(unsent()).toMatchObject([{ _id: 'local-1', _status: 'sending', text: 'Hello', authorEmail: ADA }]);
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ _status: 'failed' }]));
  phone.goOffline();
  outbox.send(thread, { ...NOTHING, text: 'Anyone there?' });
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ _status: 'failed' }, { _status: 'failed' }]));
  device.setNetwork({ connected: true, reachable: true });
  // The chat shows it: it needs no other try by hand.
  await chat.refresh();
  // 'Hello' is among the messages read from the server and leaves the outbox. 'Anyone there?' was
  // sent offline, never arrived, and has to stay.
  outbox.compare(thread, chat.get().messages);
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ text: 'Anyone there?', _status: 'failed' }]));
  expect(await said()).toHaveLength(1);
  outbox.retry('local-2');
  await vi.waitFor(() => expect(unsent()).toEqual([]));
  expect(await said()).toHaveLength(2);
  // Once nothing is waiting, its entry in the key-value store is gone too.
  expect([...device.keyValues.keys()].join()).not.toContain('unsent');
});

test('Whoever writes a message anew that was not sent says it once', async () => {
  const { outbox, unsent, thread: chat } = await openChat();
  const { fetch } = device;
  // Here the error comes instead of the request, so the first 'Bye' never reaches the server. The
  // second one does.
  device.fetch = async (url, init) => {
    if (!url.endsWith('/api/comments')) return fetch(url, init);
    device.fetch = fetch;
    throw new TypeError('Network request failed');
  };
  outbox.send(thread, { ...NOTHING, text: 'Bye' });
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ _status: 'failed' }]));
  outbox.send(thread, { ...NOTHING, text: 'Bye' });
  await vi.waitFor(() => expect(unsent()).toHaveLength(1));
  await chat.refresh();
  outbox.compare(thread, chat.get().messages);
  // The only 'Bye' in the chat belongs to the second `send`. An equal text is not enough to clear
  // the first, which stays failed.
  expect(unsent()).toMatchObject([{ text: 'Bye', _status: 'failed' }]);
});

test('What arrived as the page closed is there once, and what waited behind it still waits', async () => {
  const { outbox } = await openChat();
  await phone.closePage(async () => {
    const { fetch } = device;
    // A browser breaks off the request in flight, and the page still sends the next one.
    device.fetch = async (...request) => {
      // Only the first request seems to fail, although it is sent. The second 'Same' goes out
      // normally, so two messages arrive, one of them without the phone knowing.
      device.fetch = fetch;
      void fetch(...request);
      throw new TypeError('Failed to fetch');
    };
    for (const text of ['Same', 'Same', 'Last']) outbox.send(thread, { ...NOTHING, text });
    await vi.waitFor(async () => expect(await said()).toHaveLength(2));
  });
  const { unsent } = await openChat();
  // Nothing here calls `refresh` or `compare`, yet both messages that arrived are gone from the
  // reopened outbox. 'Last' is kept, but not sent unasked.
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ text: 'Last', _status: 'failed' }]));
  expect(await said()).toHaveLength(2);
});

test('Another try uploads only what is missing, and holds up nothing behind it', async () => {
  const { outbox, unsent } = await openChat();
  // Fails one comment only, after its picture has been uploaded.
  await phone.server.control.trouble({ path: '/api/comments', method: 'POST', status: 500, times: 1 });
  for (const text of ['Plan', '', '']) outbox.send(thread, { ...NOTHING, text, image: PICTURE });
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ _status: 'failed', text: 'Plan' }]));
  outbox.retry('local-1');
  await vi.waitFor(() => expect(unsent()).toEqual([]));
  // 'Plan' comes last because the two behind it did not wait for its second try.
  expect((await said()).map(({ text }) => text)).toEqual(['', '', 'Plan']);
  // Three messages make three uploads. A fourth would mean that the retry had uploaded the picture
  // of 'Plan' again.
  expect((await sent()).filter(({ call }) => call.endsWith('files'))).toHaveLength(3);
  await vi.waitFor(() => expect(device.keptFiles.size).toBe(0));
});

test('A refused message keeps the reason, after a restart too, until it is sent again', async () => {
  const message = 'You may only read here.';
  await phone.server.control.trouble({ path: '/api/comments', method: 'POST', status: 409, message });
  const before = await openChat();
  before.outbox.send(thread, { ...NOTHING, text: 'Hello' });
  await vi.waitFor(() => expect(before.unsent()).toMatchObject([{ _status: 'failed', _refusal: message }]));
  await phone.restart();
  const { outbox, unsent } = await openChat();
  expect(unsent()).toMatchObject([{ _status: 'failed', _refusal: message }]);

  phone.goOffline();
  outbox.retry('local-1');
  // Checked without waiting: the old reason goes as the new try begins, not when it ends.
  expect(unsent()[0]?._refusal).toBeUndefined();
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ _status: 'failed' }]));
  await phone.restart();
  // The failure offline has no reason from the server, and the old one must not return from
  // storage.
  expect((await openChat()).unsent()[0]?._refusal).toBeUndefined();
});

test('What a restart has cut off waits with its picture and document, in order', async () => {
  phone.goOffline();
  const before = await openChat();
  const attachment = { name: 'a.txt', type: 'text/plain', size: 4, base64: btoa('text') };
  before.outbox.send(thread, { ...NOTHING, text: 'First', image: PICTURE, attachment });
  before.outbox.send(thread, { ...NOTHING, text: 'Second' });
  // Both must have failed before the restart, so that this is the state that gets stored.
  await vi.waitFor(() => expect(before.unsent().map(({ _status }) => _status)).toEqual(['failed', 'failed']));
  await phone.restart();
  device.setNetwork({ connected: true, reachable: true });

  const { outbox, unsent } = await openChat();
  const [first] = unsent();
  // The phone is online again, but what was left keeps its order and waits for a retry by hand.
  expect(unsent().map(({ text, _status }) => `${text} ${_status}`)).toEqual([
    'First failed',
    'Second failed',
  ]);
  const { watchDeliveries } = await import('./news');
  const tell = vi.fn();
  watchDeliveries(tell);
  await outbox.tellOfLeft();
  // Two messages are left but there is a single call, for the first of them. A `comment` of null
  // marks a delivery that failed.
  expect(tell.mock.calls).toMatchObject([[{ message: { text: 'First' }, comment: null }]]);
  // The address is now built from the stored content; the original file isn't needed any more.
  expect(first?.imageUrl).toBe(`data:image/jpeg;base64,${PICTURE.base64}`);
  outbox.discard(unsent()[1]!._id);
  outbox.retry(first!._id);
  await vi.waitFor(() => expect(unsent()).toEqual([]));
  expect(await said()).toMatchObject([{ text: 'First', fileName: 'a.txt', fileSize: 4 }]);
});

// Either way the picture is never on the device and exists only in memory, so the restart loses
// it. The first write never ends, the second one fails.
test.each([
  ['while its picture is being written', () => new Promise<void>(() => {})],
  ['when the phone has no room for its picture', () => Promise.reject(new Error('Disk full'))],
])('A text is safe %s', async (_, write) => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  phone.goOffline();
  const before = await openChat();
  const { keptFiles } = await import('@/platform/files/kept-files');
  const writing = vi.spyOn(keptFiles, 'write').mockImplementation(write);
  before.outbox.send(thread, { ...NOTHING, text: 'Look', image: PICTURE });
  before.outbox.send(thread, { ...NOTHING, image: PICTURE });
  before.outbox.send(thread, { ...NOTHING, text: 'Nice?' });
  // Two of the three messages have a picture. Once both writes have been tried, the restart comes
  // at the critical moment.
  await vi.waitFor(() => expect(writing).toHaveBeenCalledTimes(2));
  await phone.restart();
  device.setNetwork({ connected: true, reachable: true });
  const { outbox, unsent } = await openChat();
  // 'Look' and 'Nice?' are kept for their text. The message in between was nothing but a picture,
  // so nothing of it is left to send.
  expect(unsent().map(({ text }) => text)).toEqual(['Look', 'Nice?']);
  outbox.retry(unsent()[0]!._id);
  await vi.waitFor(async () => expect(await said()).toMatchObject([{ text: 'Look', imageUrl: null }]));
});

test('When the sign-in ends, what is left waits for its owner and never goes out as the next user', async () => {
  const { outbox, unsent } = await openChat();
  // Resolves when the upload is asked for, so that the sign-out falls in the middle of sending.
  // That request never gets an answer.
  const asked = Promise.withResolvers<void>();
  const { fetch } = device;
  device.fetch = (url, init) => {
    if (!url.endsWith('/api/files')) return fetch(url, init);
    asked.resolve();
    return new Promise(() => {});
  };
  outbox.send(thread, { ...NOTHING, text: 'Mine', image: PICTURE });
  outbox.send(thread, { ...NOTHING, text: 'Mine too' });
  await asked.promise;
  device.fetch = fetch;
  await phone.signOut();
  await phone.signIn(BO);
  expect((await openChat()).unsent()).toEqual([]);
  // `unsent` still belongs to Ada's first outbox. The end of her sign-in must not count there as a
  // failed delivery.
  expect(unsent().map(({ _status }) => _status)).not.toContain('failed');
  expect(await said()).toEqual([]);
  await phone.signIn(ADA);
  // Her new outbox has both from storage, in order, and as failed, so she can send them again.
  expect((await openChat()).unsent()).toMatchObject([
    { text: 'Mine', _status: 'failed' },
    { text: 'Mine too', _status: 'failed' },
  ]);
});

test('On a slow line, a second tap on an emoji changes nothing, and the last emoji counts', async () => {
  const { thread: chat } = await openChat();
  const bo = await phone.server.signIn(BO);
  const message = { resourceType: 'task', resourceId: thread.id, text: 'Done' };
  const { _id } = (await bo.post('/api/comments', message)).body;
  await chat.refresh();
  const { fetch } = device;
  let isFirst = true;
  // Holds up only the first request, so that later ones could overtake it if nothing kept them in
  // order.
  device.fetch = async (...request) => {
    if (isFirst) {
      isFirst = false;
      await setTimeout(50);
    }
    return fetch(...request);
  };
  const shown = () => chat.get().messages[0]?.reactions?.map(({ emoji }) => emoji);
  // A tap on an emoji that is already set takes it away, as the single tap below shows. If the
  // repeated taps counted here, the second heart would undo the first and leave an empty list.
  await Promise.all(['👍', '👍', '❤️', '❤️'].map((emoji) => chat.react(_id, emoji)));
  expect(shown()).toEqual(['❤️']);
  await chat.react(_id, '❤️');
  expect(shown()).toEqual([]);
});

test('A message that was deleted during a slow reading does not come back', async () => {
  const { thread: chat } = await openChat();
  const { _id } = await phone.app.api.createComment({
    resourceType: 'task',
    resourceId: thread.id,
    text: 'Oops',
  });
  await chat.refresh();
  const { fetch } = device;
  const read = Promise.withResolvers<void>();
  const late = Promise.withResolvers<void>();
  // Takes the answer while the message still exists, then holds it back. `read` tells that it has
  // been taken, and `late` lets it go on after the deletion.
  device.fetch = async (url, init) => {
    const answer = await fetch(url, init);
    if (!url.includes('/api/comments?')) return answer;
    device.fetch = fetch;
    read.resolve();
    await late.promise;
    return answer;
  };
  const slow = chat.refresh();
  await read.promise;
  await chat.remove(_id);
  expect(chat.get().messages).toEqual([]);
  late.resolve();
  await slow;
  // The late answer still contains the deleted message, but must not bring it back.
  expect(chat.get().messages).toEqual([]);
});

test('Only what came in since the last look is news, and a failed look leaves the thread as it was, unless it is refused', async () => {
  const { thread: chat } = await openChat();
  const say = async (text: string) =>
    (await phone.server.signIn(BO)).post('/api/comments', {
      resourceType: 'task',
      resourceId: thread.id,
      text,
    });
  phone.goOffline();
  await chat.refresh();
  // A first look that fails leaves the thread unloaded, which sets it apart from one that is
  // loaded and empty.
  expect(chat.get()).toMatchObject({ isLoaded: false, failure: expect.any(Error) });
  device.setNetwork({ connected: true, reachable: true });
  await say('One');
  // The first successful look has nothing to compare with, so 'One' is shown but is not reported
  // as news.
  expect(await chat.refresh()).toBeNull();
  await say('Two');
  expect(await chat.refresh()).toMatchObject([{ text: 'Two' }]);
  phone.goOffline();
  expect(await chat.refresh()).toBeNull();
  // Being offline says nothing about the messages, so both stay. The refusal with 403 further down
  // empties the thread instead.
  expect(chat.get().messages).toHaveLength(2);

  device.setNetwork({ connected: true, reachable: true });
  const { control } = phone.server;
  await control.trouble({ path: '/api/comments', method: 'GET', status: 403 });
  // Remembers the place in the server's log, so that `asked` lists only the requests that follow
  // the refusal.
  const { mark } = await control.requests();
  await chat.refresh();
  expect(chat.get()).toMatchObject({ messages: [], isLoaded: false });
  // The stored copies may hold more that the person has lost.
  const asked = async () => (await control.requests(mark)).requests.map(({ path }) => path);
  await vi.waitFor(async () => expect(await asked()).toContainEqual(expect.stringMatching(/app-data/)));
});
