/*
 * Plays whole sign-ins and sign-outs on a simulated phone with a test server, and checks what is
 * left on the device, in the notification and alarm lists and on the server. Many cases cut the
 * sequence short, by a lost connection, a slow or failing server, or a restart, and then check
 * that the next start or sign-in completes it. The app's modules come from `load`, which has to be
 * called again after a restart. The order inside `signOut` matters throughout: the stored
 * credentials go first, then the server is told, then the user's data and pushes are removed.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../testing/phone';

const person = (name: string) => ({ email: `${name}@example.com`, fullName: name, password: 'long enough' });

/** As long as a busy machine may need. */
const patience = { timeout: 10_000 };

let phone: Phone;
beforeEach(async () => {
  phone = await startPhone({ people: [person('ada'), person('bo')] });
});

// The pause hook sits on the shared device and fake timers are global, so a test that fails
// halfway would pass them on to the next one.
afterEach(() => {
  device.pause = null;
  vi.useRealTimers();
});

/** The modules of the running app: a restart replaces them. */
const load = async () => {
  // Imported at the time of the call: modules taken before a restart would still hold the state of
  // the ended run.
  const { getNotificationsModule, testNotifications } = await import('@/platform/alerts/notifications.node');
  const pushes = await import('./push-device');
  const service = (await getNotificationsModule())!;
  return {
    ...(await import('./sign-out')),
    ...(await import('./sign-in')),
    ...pushes,
    // Stands for the user allowing pushes: it fetches the phone's token, registers it with the
    // server and stores it.
    allowPushes: () => pushes.registerPushDevice(service, 'project'),
    service,
    notifications: testNotifications,
    alarms: (await import('@/platform/alerts/alarms.node')).testAlarms,
  };
};

/**
 * Gives lines such as 'DELETE /api/push-devices 200'. The status is part of the line, so a refused
 * call does not pass for an accepted one.
 */
const callsSeen = async () => {
  const { requests } = await phone.server.control.requests();
  return requests.map(({ method, path, status }) => `${method} ${path} ${status}`);
};

test('signing out leaves nothing of the user but what waits to be sent', async () => {
  const { signOut, allowPushes, notifications, alarms } = await load();
  await phone.signIn('ada@example.com');
  await allowPushes();
  // A minute ahead, so that the alert does not come due during the test.
  const alert = { title: 'Call', body: '', data: {}, at: Date.now() + 60_000, channelId: 'reminders' };
  notifications.scheduled = [{ ...alert, id: '1', sound: 'default', isAlarm: false }];
  alarms.scheduled = [{ ...alert, id: 'reminder-alarm:r:1', data: {} }];
  notifications.badge = 3;
  // Read before the connection goes, as the note made offline needs the id.
  const workspaceId = (await phone.app.api.getWorkspaces())[0]?._id;
  phone.goOffline();
  await phone.app.api.createNote({ title: 'Made on the way', workspaceId });
  device.setNetwork({ connected: true, reachable: true });

  await signOut();
  // This includes `push_token`, which is deleted only after the phone has given up its token.
  expect([...device.secure.keys()]).toEqual([]);
  expect(notifications).toMatchObject({ scheduled: [], badge: 0 });
  expect(device.pushToken).toBeNull();
  expect(alarms.scheduled).toEqual([]);
  // Other calls may have been made too, and the order is not checked here.
  expect(await callsSeen()).toEqual(
    expect.arrayContaining(['DELETE /api/push-devices 200', 'POST /api/mobile/logout 200']),
  );
  await phone.signIn('ada@example.com');
  // The creation may have been in flight when the session ended. Then it is sent again, under the same key.
  const creations = (await phone.changes()).filter(({ call }) => call === 'POST /api/notes');
  // One key over all attempts lets the server recognise a repeated creation, so the list below has
  // one note and not two.
  expect(new Set(creations.map(({ key }) => key)).size).toBe(1);
  expect(await phone.app.api.getNotes()).toHaveLength(1);
});

test('on a phone that was set up from an older one, the listed alerts are set anew', async () => {
  const { enterSession, notifications } = await load();
  const alert = { title: 'Call', body: '', data: {}, at: Date.now() + 60_000, channelId: 'reminders' };
  notifications.scheduled = [{ ...alert, id: '1', sound: 'default', isAlarm: false }];
  await enterSession(await phone.app.api.login('ada@example.com', 'long enough'));
  // Nobody was signed in, so `enterSession` does not call `signOut`. With no push token stored,
  // `forgetPushDevice` returns before it cancels anything, and emptying the list is left to
  // `stopAlerts`.
  expect(notifications.scheduled).toEqual([]);
});

test('after signing out without a connection, the phone gives up its pushes as soon as it can', async () => {
  const { signOut, allowPushes, hasPushDevice, notifications } = await load();
  await phone.signIn('ada@example.com');
  await allowPushes();
  phone.goOffline();
  await signOut();
  // Without a connection the phone keeps its token, but the mark that the server has accepted it
  // is deleted before the attempt.
  expect([device.pushToken, await hasPushDevice()]).toEqual(['push-token', false]);
  const push = { id: '1', title: 'Bo', body: 'Hello', data: {}, at: 0, channelId: 'messages' };
  // A push that has come after the sign-out. The retry has to remove it too, as nobody is signed
  // in.
  notifications.scheduled = [{ ...push, sound: 'default', isAlarm: false }];
  device.setNetwork({ connected: true, reachable: true });
  // Deleting `push_token` is the last step of the retry, after the token is dropped and the list
  // cancelled. Once the storage is empty, both can be checked without polling.
  await expect.poll(() => device.secure.size, patience).toBe(0);
  expect([device.pushToken, notifications.scheduled]).toEqual([null, []]);
});

test('wherever the phone ends the app, nobody gets the pushes of who has signed out', {
  timeout: 60_000,
}, async () => {
  let isWhole = false;
  // Each round lets the app live one pause longer: round 0 ends it at the first pause, round 5 at
  // the sixth. The loop stops with the first round in which registering and signing out run to
  // their end.
  for (let steps = 0; !isWhole; steps += 1) {
    await phone.signIn('ada@example.com');
    const { allowPushes, signOut } = await load();
    const end = Promise.withResolvers<boolean>();
    let left = steps;
    device.pause = async () => {
      if (left === 0) {
        device.restart();
        end.resolve(false);
      }
      left -= 1;
    };
    const life = allowPushes().then(async () => {
      phone.goOffline();
      await signOut();
      return true;
    });
    // If the restart wins, the race still handles a later failure of `life`, so it does not
    // surface as an unhandled rejection.
    isWhole = await Promise.race([life, end.promise]);
    device.pause = null;

    await phone.restart();
    phone.goOffline();
    const next = await load();
    // Depending on where the app ended, the credentials may still be there. Then the user signs
    // out now, again offline; otherwise `isSignedIn` itself finishes the sign-out.
    if (await next.isSignedIn()) await next.signOut();
    await phone.goOnline();
    // Polled, because giving up the token starts again only once the connection is back, and
    // nobody awaits it.
    await expect
      .poll(() => [device.pushToken, device.secure.has('push_token')], patience)
      .toEqual([null, false]);
  }
});

test('a new sign-in waits until the phone has given up the pushes of the last, a start does not', async () => {
  await phone.signIn('ada@example.com');
  await (await load()).allowPushes();
  phone.goOffline();
  await (await load()).signOut();
  await phone.restart();
  await phone.goOnline();

  const { isSignedIn, enterSession, allowPushes, hasPushDevice, service } = await load();
  const answer = Promise.withResolvers<void>();
  // Takes the real function before the spy replaces it. The phone gives up its token only when
  // `answer` is resolved, and every call of the spy waits for that same moment.
  const dropped = answer.promise.then(service.dropPushToken);
  vi.spyOn(service, 'dropPushToken').mockReturnValue(dropped);
  // 3.5 seconds is less than the 4 that `stopPushes` may take. If the start waited for it, the
  // race would give undefined instead of false.
  expect(await Promise.race([isSignedIn(), wait(3500)])).toBe(false);
  const registered = await phone.app.api.register('Cy', 'cy@example.com', 'long enough');
  // From here the 4-second limit in `sign-out.ts` passes only when the test advances it, while
  // `wait` still runs in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const entered = enterSession(registered);
  await Promise.race([entered, wait(200)]);
  // The new credentials are saved only after the former user's pushes were dealt with or the limit
  // has passed.
  expect(await phone.app.getToken()).toBeNull();

  // Nobody waits longer than some seconds. The new token must not be given up with the old one.
  await vi.advanceTimersByTimeAsync(4000);
  vi.useRealTimers();
  await entered;
  // Queued behind the unfinished giving up. The 200 ms give it a chance to overtake, which would
  // lose the new token when `answer` is resolved.
  const own = allowPushes();
  await Promise.race([own, wait(200)]);
  answer.resolve();
  await Promise.all([own, dropped]);
  expect([device.pushToken, await hasPushDevice()]).toEqual(['push-token', true]);
});

test('the next user gets no pushes until the phone has given up those of the last', async () => {
  await phone.signIn('ada@example.com');
  const { signOut, enterSession, allowPushes, service } = await load();
  await allowPushes();
  // Fails even with a connection, so the key keeps its 'former' mark through the sign-out and the
  // next sign-in.
  const drop = vi.spyOn(service, 'dropPushToken').mockRejectedValue(new Error('The push service is down.'));
  phone.goOffline();
  await signOut();
  await phone.goOnline();
  await enterSession(await phone.app.api.register('Cy', 'cy@example.com', 'long enough'));
  // Registering first tries to give up the former token. As that fails, the phone is not asked for
  // a new one.
  await expect(allowPushes()).rejects.toThrow('The push service is down.');

  drop.mockRestore();
  const asked = vi.spyOn(service, 'getPushToken').mockImplementation(async () => {
    // Checked at the moment of asking: the former token must already be gone. A failure here would
    // make `allowPushes` reject.
    expect(device.pushToken).toBeNull();
    return 'new token';
  });
  expect(await allowPushes()).toBe('new token');
  asked.mockRestore();
});

test('a sign-out is finished when the app was closed in the middle of it', async () => {
  await phone.signIn('ada@example.com');
  await phone.app.refreshAppData({ force: true });
  const rows = () => device.openDatabase('vemra-cache.db').prepare('SELECT * FROM sync_metadata').all();
  await expect.poll(rows).toHaveLength(1);
  const { signOut, allowPushes } = await load();
  await allowPushes();
  // Set after `allowPushes`, which needs the same path. The sign-out now hangs while telling the
  // server.
  await phone.server.control.trouble({ path: '/api/push-devices', delay: 60_000 });
  void signOut();
  // The credentials are deleted before the server is told, so their absence shows that the
  // sign-out is in its middle. The restart then cuts it off.
  await expect.poll(() => device.secure.has('auth_token')).toBe(false);
  await phone.restart();

  const { isSignedIn } = await load();
  expect(await isSignedIn()).toBe(false);
  // `isSignedIn` waits for the user's data to be deleted, but not for the pushes, so these are
  // polled.
  await expect.poll(() => [...device.secure.keys()], patience).toEqual([]);
  await expect.poll(() => device.pushToken, patience).toBeNull();
  expect(rows()).toEqual([]);
});

test('whoever returns to the app while it forgets them loads nothing again', async () => {
  const { signOut } = await load();
  const { keyValueStore } = await import('@/platform/storage/key-value-store.node');
  await phone.signIn('ada@example.com');
  await phone.server.control.trouble({ path: '/api/mobile/logout', status: 503 });
  // Starts as undefined: if `eraseDeleted` were not called, the check for null would fail as well.
  let loaded: unknown;
  vi.spyOn(keyValueStore, 'eraseDeleted').mockImplementation(async () => {
    // Runs in the midst of the deletion. By then the credentials are gone, so the refresh gets no
    // data that it could store again.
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
  // Cy's sign-in brought no refresh token, and Ada's must not be left in its place. The refresh
  // below therefore works with the access token alone.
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
  // One failure only, so that the last check gets a real answer from the server.
  await phone.server.control.trouble({ path: '/api/me', status: 503, times: 1 });
  expect(await isSignedIn()).toBe(true);
  await phone.server.control.endSignIns('ada@example.com');
  // `isSignedIn` swallows the error of the refused call. It says no because it reads the token
  // again afterwards and finds none.
  expect(await isSignedIn()).toBe(false);
});

test('a slow server does not keep the app closed', async () => {
  const { isSignedIn } = await load();
  await phone.signIn('ada@example.com');
  // The answer takes a minute, but the start waits one second for it and then goes by the stored
  // token.
  await phone.server.control.trouble({ path: '/api/me', delay: 60_000, times: 1 });
  expect(await isSignedIn()).toBe(true);
});
