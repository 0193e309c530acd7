import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../testing/phone';

const person = (name: string) => ({ email: `${name}@example.com`, fullName: name, password: 'long enough' });

let phone: Phone;
beforeEach(async () => {
  phone = await startPhone({ people: [person('ada'), person('bo')] });
});

/** The modules of the running app: a restart replaces them. */
const load = async () => ({
  ...(await import('./sign-out')),
  ...(await import('./sign-in')),
  ...(await import('./push-device')),
  notifications: (await import('@/platform/alerts/notifications.node')).testNotifications,
  alarms: (await import('@/platform/alerts/alarms.node')).testAlarms,
});

const callsSeen = async () => {
  const { requests } = await phone.server.control.requests();
  return requests.map(({ method, path, status }) => `${method} ${path} ${status}`);
};

test('signing out leaves nothing of the user but what waits to be sent', async () => {
  const { signOut, registerPushToken, notifications, alarms } = await load();
  await phone.signIn('ada@example.com');
  await registerPushToken('t1');
  const alert = { title: 'Call', body: '', data: {}, at: Date.now() + 60_000, channelId: 'reminders' };
  notifications.scheduled = [{ ...alert, id: '1', sound: 'default', isAlarm: false }];
  alarms.scheduled = [{ ...alert, id: 'reminder-alarm:r:1', data: {} }];
  notifications.badge = 3;
  const workspaceId = (await phone.app.api.getWorkspaces())[0]?._id;
  phone.goOffline();
  await phone.app.api.createNote({ title: 'Made on the way', workspaceId });
  device.setNetwork({ connected: true, reachable: true });

  await signOut();
  expect([...device.secure.keys()]).toEqual([]);
  expect(notifications).toMatchObject({ scheduled: [], badge: 0, pushToken: null });
  expect(alarms.scheduled).toEqual([]);
  expect(await callsSeen()).toEqual(
    expect.arrayContaining(['DELETE /api/push-devices 200', 'POST /api/mobile/logout 200']),
  );
  await phone.signIn('ada@example.com');
  // The creation may have been in flight when the session ended. Then it is sent again, under the same key.
  const creations = (await phone.changes()).filter(({ call }) => call === 'POST /api/notes');
  expect(new Set(creations.map(({ key }) => key)).size).toBe(1);
  expect(await phone.app.api.getNotes()).toHaveLength(1);
});

test('signing out works without a connection', async () => {
  const { signOut, registerPushToken, notifications } = await load();
  await phone.signIn('ada@example.com');
  await registerPushToken('t1');
  phone.goOffline();
  await signOut();
  expect(device.secure.size).toBe(0);
  expect(notifications.pushToken).toBeNull();
});

test('a sign-out is finished when the app was closed in the middle of it', async () => {
  await phone.signIn('ada@example.com');
  await phone.app.refreshAppData({ force: true });
  const rows = () => device.openDatabase('vemra-cache.db').prepare('SELECT * FROM sync_metadata').all();
  await expect.poll(rows).toHaveLength(1);
  const { signOut, registerPushToken } = await load();
  await registerPushToken('t1');
  await phone.server.control.trouble({ path: '/api/push-devices', delay: 60_000 });
  void signOut();
  await expect.poll(() => device.secure.has('auth_token')).toBe(false);
  await phone.restart();

  const { isSignedIn, notifications } = await load();
  expect(await isSignedIn()).toBe(false);
  expect([...device.secure.keys()]).toEqual([]);
  expect(notifications.pushToken).toBeNull();
  expect(rows()).toEqual([]);
});

test('whoever returns to the app while it forgets them loads nothing again', async () => {
  const { signOut } = await load();
  const { keyValueStore } = await import('@/platform/storage/key-value-store.node');
  await phone.signIn('ada@example.com');
  await phone.server.control.trouble({ path: '/api/mobile/logout', status: 503 });
  let loaded: unknown;
  vi.spyOn(keyValueStore, 'eraseDeleted').mockImplementation(async () => {
    loaded = await phone.app.refreshAppData({ force: true });
  });
  await signOut();
  expect(loaded).toBeNull();
});

test('a sign-in in the place of another keeps nothing of it', async () => {
  const { enterSession } = await load();
  await phone.signIn('ada@example.com');
  const registered = await phone.app.api.register('Cy', 'cy@example.com', 'long enough');
  await enterSession(registered);
  expect(await phone.app.getRefreshToken()).toBeNull();
  expect(await phone.app.refreshSession()).toBeTruthy();
  expect((await phone.app.api.me()).email).toBe('cy@example.com');
  expect(await callsSeen()).toContain('POST /api/mobile/logout 200');
});

test('only a missing or a refused sign-in asks for a new one', async () => {
  const { isSignedIn } = await load();
  expect(await isSignedIn()).toBe(false);
  await phone.signIn('ada@example.com');
  expect(await isSignedIn()).toBe(true);
  phone.goOffline();
  expect(await isSignedIn()).toBe(true);
  await phone.goOnline();
  await phone.server.control.trouble({ path: '/api/me', status: 503, times: 1 });
  expect(await isSignedIn()).toBe(true);
  await phone.server.control.endSignIns('ada@example.com');
  expect(await isSignedIn()).toBe(false);
});

test('a slow server does not keep the app closed', async () => {
  const { isSignedIn } = await load();
  await phone.signIn('ada@example.com');
  await phone.server.control.trouble({ path: '/api/me', delay: 60_000, times: 1 });
  expect(await isSignedIn()).toBe(true);
});
