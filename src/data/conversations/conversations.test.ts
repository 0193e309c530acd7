import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { startTestServer } from '../../../server/testing';

const [ADA, BO] = ['ADA.INCE@example.org', 'bo@example.org'];
const KEY = 'vemra:conversations:v4:ada.%C4%B1nce%40example.org';

let server: Awaited<ReturnType<typeof startTestServer>>;
let asked: string[];
let onRequest: (path: string) => Promise<unknown>;
let direct: string;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  device.erase();
  server = await startTestServer({ people: [{ email: ADA }, { email: BO }] });
  const bo = await server.signIn(BO);
  direct = (await bo.post('/api/direct-conversations', { recipientEmail: ADA })).body._id;
  asked = [];
  onRequest = async () => null;
  device.fetch = async (url, init) => {
    const path = url.slice(API_URL.length);
    asked.push(path);
    const stopped = await onRequest(path);
    return stopped instanceof Response ? stopped : server.app.request(path, init);
  };
});

async function launch() {
  device.restart();
  vi.resetModules();
  const session = await import('../session');
  const { clearWorkspaceSession } = await import('../workspaces');
  const signIn = async (email: string) => {
    const { token, user, refreshToken } = (await server.signIn(email)).session as never;
    await clearWorkspaceSession(user);
    await session.saveAuth(token, { ...(user as object), email }, refreshToken);
  };
  return { ...session, ...(await import('./index')), clearWorkspaceSession, signIn };
}

const say = async (text: string) =>
  (await server.signIn(BO)).post('/api/comments', { resourceType: 'direct', resourceId: direct, text });

const summariesAsked = () => asked.filter((path) => path === '/api/me/conversations').length;

test('One request serves everybody for five minutes, unless something has changed', async () => {
  const app = await launch();
  await app.signIn(ADA);
  const [first, second] = await Promise.all([app.refreshConversationCache(), app.refreshConversationCache()]);
  expect(first).toBe(second);
  vi.setSystemTime(first!.updatedAt + 299_999);
  expect(await app.refreshConversationCache()).toBe(first);
  expect(summariesAsked()).toBe(1);
  vi.setSystemTime(first!.updatedAt + 300_000);
  await app.refreshConversationCache();
  expect(summariesAsked()).toBe(2);

  app.markConversationCacheDirty();
  onRequest = async () => Response.json({}, { status: 403 });
  await expect(app.refreshConversationCache()).rejects.toThrow();
  // What changes during a refresh isn't in its answer yet: one more follows, and no third.
  onRequest = async () => app.markConversationCacheDirty();
  await app.refreshConversationCache();
  expect(summariesAsked()).toBe(5);
  onRequest = async () => null;
  await app.refreshConversationCache();
  await app.refreshConversationCache();
  expect(summariesAsked()).toBe(6);
});

test('A message refreshes its conversation alone, and one that is new together with all others', async () => {
  const app = await launch();
  await app.signIn(ADA);
  await say('Hello');
  const listener = vi.fn();
  const stop = app.subscribeConversationCache(listener);
  expect(await app.refreshConversationItem('direct', direct)).toMatchObject({
    messageCount: 1,
    lastMessage: { text: 'Hello' },
  });
  const key = `direct:${direct}`;
  const shown = () => listener.mock.lastCall![0];
  expect(shown()).toMatchObject({ unreadKeys: [key], unreadCounts: { [key]: 1 } });

  // On another device, the first message is read before the second one comes.
  const device = await server.signIn(ADA);
  await device.patch('/api/notifications', { resourceType: 'direct', resourceId: direct });
  await say('Are you there?');
  const { unreadCounts } = (await device.get('/api/notifications')).body;
  await Promise.all([
    app.refreshConversationItem('direct', direct),
    app.refreshConversationItem('direct', direct),
    app.takeInUnreadCounts(unreadCounts),
  ]);
  expect(shown()).toMatchObject({ unreadKeys: [key], unreadCounts: { [key]: 1 } });
  expect(shown().items[0].lastMessage.text).toBe('Are you there?');
  expect(summariesAsked()).toBe(1);

  await app.showConversationRead(key);
  expect(shown()).toMatchObject({ unreadKeys: [], unreadCounts: {} });
  await app.takeInUnreadCounts(unreadCounts);
  await app.refreshConversationItem('direct', direct, { unread: false });
  expect(shown()).toMatchObject({ unreadKeys: [], unreadCounts: {} });
  const calls = listener.mock.calls.length;
  await app.takeInUnreadCounts({});
  expect(listener).toHaveBeenCalledTimes(calls);
  stop();
  expect(await app.refreshConversationItem('task', 'nowhere')).toBeNull();
  expect(listener).toHaveBeenCalledTimes(calls);
});

test('A message that comes in during a full refresh is not undone by its older answer', async () => {
  const app = await launch();
  await app.signIn(ADA);
  await say('Hello');
  await app.refreshConversationCache();
  const read = Promise.withResolvers<void>();
  const late = Promise.withResolvers<void>();
  onRequest = async (path) => {
    if (!path.endsWith('conversations')) return null;
    onRequest = async () => null;
    const { token } = (await server.signIn(ADA)).session as { token: string };
    const headers = { Authorization: `Bearer ${token}` };
    const answer = await server.app.request('/api/me/conversations', { headers });
    read.resolve();
    await late.promise;
    return answer;
  };
  const refresh = app.refreshConversationCache({ force: true });
  await read.promise;
  await say('Are you there?');
  await app.refreshConversationItem('direct', direct);
  late.resolve();
  expect((await refresh)?.items[0]?.lastMessage?.text).toBe('Are you there?');
});

test('Counts that come during a full refresh are shown after it, and lead to no other', async () => {
  const app = await launch();
  await app.signIn(ADA);
  await say('Hello');
  let taken = Promise.resolve();
  onRequest = async () => {
    taken = app.takeInUnreadCounts({});
  };
  expect((await app.refreshConversationCache())?.unreadKeys).toHaveLength(1);
  await taken;
  expect(await app.hydrateConversationCache()).toMatchObject({ unreadKeys: [], unreadCounts: {} });
  expect(summariesAsked()).toBe(1);
});

test('The next start has the copy without the threads; another user and a signed-out one have nothing', async () => {
  let app = await launch();
  await app.signIn(ADA);
  await say('Hello');
  await app.refreshConversationItem('direct', direct);
  await vi.waitFor(() => expect(device.keyValues.get(KEY)).toContain('Hello'));
  expect(device.keyValues.get(KEY)).not.toContain('"messages"');

  app = await launch();
  expect((await app.hydrateConversationCache())?.items).toHaveLength(1);
  await app.refreshConversationCache({ force: true });
  // An answer that says the same isn't written again, unless the stored copy has gone.
  device.keyValues.set(KEY, 'as it was');
  await app.refreshConversationCache({ force: true });
  expect(device.keyValues.get(KEY)).toBe('as it was');
  await app.forgetStoredConversations({ email: ADA });
  await app.refreshConversationCache({ force: true });
  expect(device.keyValues.get(KEY)).toContain('Hello');
  // An answer is dropped if its user has signed out meanwhile.
  let change = Promise.resolve();
  onRequest = async (path) => {
    if (path.endsWith('conversations')) change = app.signIn(BO);
    await change;
  };
  expect(await app.refreshConversationCache({ force: true }).catch(() => null)).toBeNull();
  await change;
  expect(await app.hydrateConversationCache()).toBeNull();

  await app.clearWorkspaceSession({ email: ADA });
  expect(device.keyValues.has(KEY)).toBe(false);
});
