/*
 * Checks the project lock from end to end: app modules on a simulated device send their requests
 * to a test server running in the same process. A second client of the owner changes the lock
 * behind the app's back. The answer hook can delay or lose a reply after the server has acted,
 * which is how the races between reads, changes, sign-ins and leaving the app are staged.
 * Launching again reloads the modules but keeps the device's storage, so state that has to outlast
 * a restart is tested by a second launch.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { type Device, startTestServer } from '../../../server/testing';

/**
 * The first owns the project and the second is an assignee, so the same project can be looked at
 * with and without a lock.
 */
const [ada, bo] = ['ada@example.org', 'bo@example.org'];
const lockPath = '/api/me/project-lock';

let server: Awaited<ReturnType<typeof startTestServer>>;
let garden: string;
/** Another device of Ada's. */
let web: Device;
/** Holds back the answer that the server has given to a request, until the test lets it go. */
let holdAnswer: (call: string) => Promise<unknown> | undefined;

beforeEach(async () => {
  device.erase();
  server = await startTestServer({
    people: [{ email: ada, password: 'ada-ada-ada' }, { email: bo }],
    projects: [{ name: 'Garden', owner: ada, assignees: [bo] }],
  });
  garden = server.ids.projects.Garden!;
  web = await server.signIn(ada);
  // A hook that an earlier test left unused would otherwise catch a request of this one.
  holdAnswer = () => undefined;
  // The server handles the request before the hook runs. A hook that rejects therefore stands for
  // a lost answer: the change is made, but the app sees a network error. With the network off, the
  // server is not reached at all.
  device.fetch = async (url, init) => {
    if (!device.network.connected) throw new TypeError('Network request failed');
    const path = url.slice(API_URL.length);
    const answer = await server.app.request(path, init);
    await holdAnswer(`${init.method ?? 'GET'} ${path}`);
    return answer;
  };
});

// The test with the clock set back fakes `Date`; later tests must not inherit that time.
afterEach(() => void vi.useRealTimers());

/**
 * Starts the app afresh. Without an address it goes on with the session that the device has
 * stored, as after a restart.
 */
async function launch(email?: string) {
  device.restart();
  // Has to come before the imports below. Module state such as the current lock and the visit's
  // number would otherwise survive the restart.
  vi.resetModules();
  const app = { ...(await import('./index')), ...(await import('../session')) };
  // Watching starts before the sign-in, so the sign-in itself already triggers a read.
  app.watchProjectLock();
  const signIn = async (address: string) => {
    const { session } = await server.signIn(address);
    await app.saveAuth(session.token, session.user, session.refreshToken);
  };
  if (email) await signIn(email);
  await app.loadProjectLock({ force: true });
  return {
    ...app,
    signIn,
    isShut: () => app.needsPin(app.getProjectLock(), garden),
    open: async (pin: string) => {
      // Taken before the PIN is checked. If it were taken afterwards, leaving the app during the
      // check would go unnoticed and the project would open.
      const visit = app.currentVisit();
      await app.verifyPin(pin);
      app.markProjectUnlocked(garden, visit);
    },
  };
}

/**
 * Both steps are needed: the app ignores locked ids while the server reports no PIN.
 */
const lockOnWeb = async () => {
  await web.put(`${lockPath}/pin`, { pin: '1234' });
  await web.put(`${lockPath}/projects/${garden}`, { locked: true });
};

const goOffline = () => device.setNetwork({ connected: false, reachable: false });
/**
 * Tries run one after another and the last result is returned. Started together, they would all
 * read the same count of failed attempts, and five of them would not add up to a block.
 */
const wrongTries = (app: Awaited<ReturnType<typeof launch>>, count: number) =>
  Array.from({ length: count }).reduce<Promise<unknown>>(
    (before) => before.then(() => app.verifyPin('0000').catch((error) => error)),
    Promise.resolve(),
  );

/** Delays the next answer to `call` until `letGo` is called. */
function holdNext(call: string) {
  // The promise's executor runs at once and replaces this placeholder, so the returned object
  // already holds the real function.
  let letGo = () => {};
  const held = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  // Resolves when the server has answered and the answer is being held. Waiting for it makes sure
  // that what the test does next falls between the two.
  const reached = new Promise<void>((resolve) => {
    holdAnswer = (seen) => {
      if (seen !== call) return undefined;
      // The hook removes itself first, so a later request of the same kind passes freely.
      holdAnswer = () => undefined;
      resolve();
      return held;
    };
  });
  return { reached, letGo };
}

test('A project locked elsewhere opens for one visit, and only for its owner is it locked', async () => {
  await lockOnWeb();
  const app = await launch(ada);
  expect(app.isShut()).toBe(true);
  await expect(app.open('4321')).rejects.toMatchObject({ code: 'PIN_INVALID', status: 422 });
  await app.open('1234');
  expect(app.isShut()).toBe(false);

  device.setAppState('background');
  expect(app.isShut()).toBe(true);
  device.setAppState('active');

  await app.signIn(bo);
  // A sign-in brings a new lock whose state is unknown, so nothing of the previous user's state
  // shows through.
  expect(app.getProjectLock().loaded).toBe(false);
  await app.loadProjectLock();
  expect([app.getProjectLock().loaded, app.isShut()]).toEqual([true, false]);
});

test('A PIN that is confirmed after the app was left opens nothing', async () => {
  await lockOnWeb();
  const app = await launch(ada);
  const answer = holdNext(`POST ${lockPath}/verify`);
  const opening = app.open('1234');
  await answer.reached;
  // Going to the background raises the visit's number from 0 to 1. Coming back does not lower it,
  // so the confirmed PIN belongs to a visit that is over.
  device.setAppState('background');
  device.setAppState('active');
  answer.letGo();
  await opening;
  expect(app.isShut()).toBe(true);
});

test('While nothing is known of the lock, a failed read does not say that all is open', async () => {
  await lockOnWeb();
  await server.control.trouble({ path: lockPath, status: 500, times: 2 });
  const app = await launch(ada);
  expect(app.getProjectLock()).toMatchObject({ loaded: false, failure: { status: 500 } });
  await app.loadProjectLock();
  expect(app.getProjectLock()).toMatchObject({ loaded: true, failure: null });

  goOffline();
  // Offline, the state can come only from the copy stored after the successful read above.
  const next = await launch();
  expect([next.getProjectLock().loaded, next.isShut()]).toEqual([true, true]);
});

test('A choice made while nothing is known of the lock does not store that all is open', async () => {
  await lockOnWeb();
  await server.control.trouble({ path: lockPath, status: 500 });
  // The state is still unknown here, with `hasPin` false by default. Storing it would make the
  // next launch report a known state without any locks.
  await (await launch(ada)).setBiometricEnabled(false, '', '');
  expect((await launch()).getProjectLock().loaded).toBe(false);
});

test('A PIN whose answers got lost can be set again, or another one in its place', async () => {
  const app = await launch(ada);
  /** Sets a PIN on the server, while the app never hears of it. */
  const setUnheard = async (pin: string, currentPin?: string) => {
    holdAnswer = (seen) => {
      if (seen !== `PUT ${lockPath}/pin`) return undefined;
      holdAnswer = () => undefined;
      return Promise.reject(new TypeError('Network request failed'));
    };
    await expect(app.setPin({ pin, currentPin })).rejects.toThrow();
  };
  const set = (pin: string, currentPin?: string) => app.setPin({ pin, currentPin });
  const isSet = async (pin: string) => (await web.post(`${lockPath}/verify`, { pin })).status === 200;

  await setUnheard('1111');
  await set('1111');
  expect(await isSet('1111')).toBe(true);
  // The server now has 2222 while the user still believes in 1111. Changing the PIN with 1111 as
  // the current one must work nevertheless.
  await setUnheard('2222', '1111');
  await setUnheard('4444', '1111');
  await set('3333', '1111');
  expect(await isSet('3333')).toBe(true);

  await app.removePin({ pin: '3333' });
  await setUnheard('1111');
  await set('4444');
  expect(await isSet('4444')).toBe(true);
  await app.removePin({ pin: '4444' });
  await set('1111');
  expect(await isSet('1111')).toBe(true);
});

test('A read asked for before a lock was set does not take it off again', async () => {
  const app = await launch(ada);
  await app.setPin({ pin: '1234' });
  // The held read shows a PIN but no locked project. Its number is lower than that of the lock
  // change, so `applyServer` drops it.
  const old = holdNext(`GET ${lockPath}`);
  const reading = app.loadProjectLock({ force: true });
  await old.reached;
  await app.lockProject({ _id: garden });
  old.letGo();
  await reading;
  expect(app.isShut()).toBe(true);
});

test('Somebody who signs in does not get the state that was read for another', async () => {
  await lockOnWeb();
  const app = await launch(bo);
  // This answer goes to the lock that asked for it, which is no longer the current one once the
  // other user has signed in.
  const old = holdNext(`GET ${lockPath}`);
  const reading = app.loadProjectLock({ force: true });
  await old.reached;
  await app.signIn(ada);
  await app.loadProjectLock();
  old.letGo();
  await reading;
  expect([app.getProjectLock().userId, app.isShut()]).toEqual([web.session.user._id, true]);
});

test('Without a connection five wrong PINs block for five minutes, over a restart and a clock set back', async () => {
  await lockOnWeb();
  const app = await launch(ada);
  await expect(app.verifyPin('12a4')).rejects.toMatchObject({ code: 'PIN_INVALID' });
  goOffline();
  // The device has no salt or digest until the server has accepted a PIN on it, so there is
  // nothing to compare with.
  await expect(app.verifyPin('1234')).rejects.toMatchObject({ code: 'PIN_OFFLINE_UNAVAILABLE' });
  device.setNetwork({ connected: true, reachable: true });
  await app.verifyPin('1234');

  goOffline();
  expect(await wrongTries(app, 4)).toMatchObject({ code: 'PIN_INVALID' });
  // The right PIN sets the count of four back to 0. Without that, the first of the next five tries
  // would already block.
  await app.verifyPin('1234');
  expect(await wrongTries(app, 5)).toMatchObject({ code: 'RATE_LIMITED', retryAfterSeconds: 300 });

  const next = await launch();
  const start = Date.now();
  // The stored end of the block is now about 18,300,000 ms away, more than the 300,000 allowed, so
  // the wait starts again from the new time. At 299,500 ms, 500 are left, which rounds up to 1
  // second; at 300,100 the block is over.
  vi.useFakeTimers({ toFake: ['Date'], now: start - 5 * 3_600_000 });
  await expect(next.verifyPin('1234')).rejects.toMatchObject({ retryAfterSeconds: 300 });
  vi.setSystemTime(start - 5 * 3_600_000 + 299_500);
  await expect(next.verifyPin('1234')).rejects.toMatchObject({ retryAfterSeconds: 1 });
  vi.setSystemTime(start - 5 * 3_600_000 + 300_100);
  expect(await next.verifyPin('1234')).toBe(true);
});

test('The last screen of an unlocked project to close locks it again', async () => {
  await lockOnWeb();
  const app = await launch(ada);
  await app.open('1234');
  const [leaveTasks, leaveAdmin] = [app.holdProjectUnlock(garden), app.holdProjectUnlock({ id: garden })];
  leaveAdmin();
  // Calling the same function twice counts once. Otherwise the count would fall from 2 to 0 and
  // lock the project under the screen that is still open.
  leaveAdmin();
  expect(app.isShut()).toBe(false);
  leaveTasks();
  expect(app.isShut()).toBe(true);
});

test('A finger hands out the PIN until the server no longer takes it', async () => {
  await lockOnWeb();
  const app = await launch(ada);
  const { reader } = await import('@/platform/identity/biometrics.node');
  reader.isReady = reader.recognises = true;
  await app.verifyPin('1234');
  await app.loadProjectLock({ force: true });
  // Polls, as the reader's availability may be published after the load has resolved.
  await vi.waitFor(() => expect(app.canUseBiometricPin(app.getProjectLock())).toBe(true));
  expect(await app.pinFromBiometrics('', '')).toBe('1234');

  await web.put(`${lockPath}/pin`, { pin: '5678', currentPin: '1234' });
  // The server's refusal must also make the device drop the remembered PIN, or a finger would go
  // on handing out 1234.
  await expect(app.unlockProjectPermanently(garden, '1234')).rejects.toMatchObject({ code: 'PIN_INVALID' });
  expect(app.canUseBiometricPin(app.getProjectLock())).toBe(false);

  await app.setPin({ pin: '0007', password: 'ada-ada-ada' });
  await app.removePin({ pin: '0007' });
  expect(app.getProjectLock()).toMatchObject({ hasPin: false, hasRememberedPin: false });
  expect(app.isShut()).toBe(false);
  expect(await app.setBiometricEnabled(true, '', '')).toBe(false);
});

test.each([
  ['A phone keeps its copy of the lock', true, 1],
  ['A browser forgets its copy of the lock', false, 0],
])('%s after signing out', async (_what, hasSecureStore, left) => {
  device.hasSecureStore = hasSecureStore;
  await lockOnWeb();
  const app = await launch(ada);
  await app.verifyPin('1234');
  // This read is answered after the sign-out. In the browser case, it must not bring the erased
  // copy back.
  const late = holdNext(`GET ${lockPath}`);
  const reading = app.loadProjectLock({ force: true });
  await late.reached;
  const { signOut } = await import('../sign-in/sign-out');
  await signOut();
  late.letGo();
  await reading;
  expect([...device.secure.keys()].filter((key) => key.startsWith('projectLock'))).toHaveLength(left);
});
