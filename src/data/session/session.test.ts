/*
 * Runs the session functions against an in-memory device whose `fetch` is replaced, so no request
 * leaves the process. Before each test the stored values and the sign-in held in memory are both
 * cleared. A test then signs in with `saveAuth`, sets `answer` to what the server would say, and
 * checks the returned tokens, the requests in `sent` and what is left in `device.secure`. Writing
 * to `device.secure` directly plays another browser tab: the storage changes while this session
 * keeps the credentials it holds in memory.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import {
  clearAuth,
  currentSession,
  endSession,
  ensureFreshToken,
  getRefreshToken,
  getRememberedUser,
  getToken,
  getUser,
  refreshSession,
  saveAuth,
  saveAuthUser,
  saveRememberedUser,
} from './index';

let sent: { body: string; authorization: string | null }[];
/**
 * Called anew for each request, so a test can change the reply between two calls.
 */
let answer: () => Response | Promise<Response>;

beforeEach(async () => {
  device.erase();
  await clearAuth();
  sent = [];
  answer = () => Response.json({ token: 'fresh' });
  device.fetch = async (_url, { body, headers }) => {
    sent.push({ body: String(body), authorization: new Headers(headers).get('Authorization') });
    return answer();
  };
});

/**
 * Only the middle part is ever decoded, so head and signature can be plain words. The name has a
 * letter outside ASCII, so the payload must be decoded as UTF-8. Negative seconds give a token
 * that has already expired.
 */
const tokenFor = (seconds: number) => {
  const payload = { exp: Math.floor(Date.now() / 1000) + seconds, name: 'Zoë' };
  return `head.${Buffer.from(JSON.stringify(payload)).toString('base64url')}.sign`;
};
const ADA = { _id: 'ada' };

// The margin is 300 seconds: 299 left is too few, while 310 is enough and leaves the test some
// time to run. The last row has an hour left, but without a refresh token it is refreshed once in
// a run all the same.
test.each([
  [299, 'refresh', 1],
  [310, 'refresh', 0],
  [-5, 'refresh', 1],
  [3600, null, 1],
])(
  'a token with %i seconds left and the refresh token %s is refreshed %i times',
  async (left, refreshToken, times) => {
    await saveAuth(tokenFor(left), ADA, refreshToken);
    await ensureFreshToken();
    expect(sent.length).toBe(times);
    // 'fresh' has no payload, so its end is unreadable and it does not count as expiring soon: the
    // second call sends nothing.
    expect(await ensureFreshToken()).toBe(times ? 'fresh' : await getToken());
    expect(sent.length).toBe(times);
  },
);

// The new token seems to have ended an hour ago, which marks the clock as wrong and stops
// refreshes ahead of time. A later token with an hour left must lift that mark.
test('with the clock ahead, a token that has just come is not refreshed before each call', async () => {
  await saveAuth(tokenFor(-7200), ADA, 'refresh');
  const fresh = tokenFor(-3600);
  answer = () => Response.json({ token: fresh });
  expect([await ensureFreshToken(), await ensureFreshToken(), sent.length]).toEqual([fresh, fresh, 1]);
  // The server has refused that token, and the clock was put right meanwhile.
  answer = () => Response.json({ token: tokenFor(3600) });
  await refreshSession();
  answer = () => Response.json({ token: 'next' });
  // 3,500 of the 3,600 seconds pass, which leaves 100, below the margin of 300. Only `Date` is
  // faked, so promises and timers go on as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_500_000 });
  expect(await ensureFreshToken()).toBe('next');
  vi.useRealTimers();
});

test('a sign-in without a refresh token shows its access token, and leaves none of an earlier one', async () => {
  await saveAuth('old', ADA, 'refresh');
  await saveAuth('token', ADA);
  expect([await getRefreshToken(), device.secure.get('auth_refresh_token')]).toEqual([null, undefined]);
  await refreshSession();
  expect(sent).toEqual([{ body: '{}', authorization: 'Bearer token' }]);
});

// The 401 gives null but deletes nothing: both tokens are still there afterwards, and ending the
// sign-in is left to the caller.
test('those who ask together share one refresh; only a 401 means that the session is over', async () => {
  await saveAuth('token', ADA, 'refresh');
  expect(await Promise.all(Array.from({ length: 5 }, () => refreshSession()))).toEqual(
    Array(5).fill('fresh'),
  );
  expect(sent).toHaveLength(1);
  answer = () => Response.json({}, { status: 500 });
  await expect(refreshSession()).rejects.toThrow('Oturum yenilenemedi (HTTP 500)');
  answer = () => Response.json({}, { status: 401 });
  expect([await refreshSession(), await getToken(), await getRefreshToken()]).toEqual([
    null,
    'fresh',
    'refresh',
  ]);
});

test('a late refresh or user of one person does not reach the next', async () => {
  await saveAuth('token', ADA, 'refresh');
  let arrive = () => {};
  answer = () =>
    new Promise((resolve) => {
      arrive = () => resolve(Response.json({ token: 'late' }));
    });
  // The failure is caught at once, since it comes while the test is still waiting for something
  // else.
  const refresh = refreshSession().catch((error) => error.name);
  // `arrive` does nothing until the request is made. Once `sent` has an entry, it holds the real
  // resolver.
  await expect.poll(() => sent.length).toBe(1);
  await saveAuth('other', { _id: 'bob' }, 'other refresh');
  arrive();
  expect(await refresh).toBe('SessionEnded');
  // Ada's record comes while Bob is signed in, and is dropped because the ids differ.
  await saveAuthUser(ADA);
  expect([await getToken(), (await getUser())?._id]).toEqual(['other', 'bob']);
});

test('nothing waits on in a session that is over, whether it began before its end or after', async () => {
  const session = currentSession();
  // The work never settles, so only the end of the session can finish the wait. The first wait is
  // stopped by `end`, the second finds `hasEnded` already set.
  const wait = () => session.untilEnd(new Promise<never>(() => {})).catch((error) => error.name);
  const before = wait();
  await endSession();
  expect([await before, await wait()]).toEqual(['SessionEnded', 'SessionEnded']);
});

test('the remembered user outlives the session and bears no nonsense', async () => {
  await saveRememberedUser({ email: ' Ada@Example.org ', fullName: 'Ada ' });
  // A blank address is ignored and does not replace the one stored before.
  await saveRememberedUser({ email: '  ' });
  await clearAuth();
  expect(await getRememberedUser()).toEqual({ email: 'ada@example.org', fullName: 'Ada' });
  // Text that is not valid JSON counts as no user, and reading it also deletes it.
  device.secure.set('remembered_user', '{');
  expect([await getRememberedUser(), device.secure.has('remembered_user')]).toEqual([null, false]);
});

test('a browser tab goes on with what another one has refreshed', async () => {
  await saveAuth('token', ADA, 'used');
  device.secure.set('auth_refresh_token', 'next');
  // The request is recorded before `answer` runs, so `at(-1)` is the one being answered. 'used' is
  // refused, and the second attempt with the stored 'next' succeeds.
  answer = () =>
    Response.json({ token: 'fresh' }, { status: sent.at(-1)!.body.includes('used') ? 401 : 200 });
  expect(await refreshSession()).toBe('fresh');
  device.secure.set('auth_user', '{"_id":"bo"}');
  device.secure.set('auth_refresh_token', 'his');
  answer = () => Response.json({}, { status: 401 });
  // The stored refresh token now belongs to another user, so the refusal is not followed by an
  // attempt with it: two requests before and one now make three.
  expect([await refreshSession(), sent.length]).toEqual([null, 3]);
});

test('a browser tab leaves alone whom another one has signed in', async () => {
  await saveAuth('token', ADA, 'refresh');
  const bo = { auth_token: 'his', auth_refresh_token: 'his too', auth_user: '{"_id":"bo"}' };
  for (const [key, value] of Object.entries(bo)) device.secure.set(key, value);
  // Ada's refresh still works for this tab, but its result stays in memory, as the stored sign-in
  // is Bo's.
  await refreshSession();
  await saveAuthUser(ADA);
  expect(await getToken()).toBe('fresh');
  await clearAuth();
  await clearAuth(ADA);
  expect(Object.fromEntries(device.secure)).toEqual(bo);
});

test('a browser tab does not bring back a sign-in that another one has ended', async () => {
  await saveAuth('token', ADA, 'refresh');
  device.secure.clear();
  // The empty storage means that the sign-in was ended elsewhere. This tab still gets its token,
  // but writes nothing back.
  expect(await refreshSession()).toBe('fresh');
  await saveAuthUser(ADA);
  expect([...device.secure.keys()]).toEqual([]);
});
