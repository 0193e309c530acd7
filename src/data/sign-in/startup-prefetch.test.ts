/*
 * Checks what the app reads from the server while it starts, and that the rest of the app uses
 * these answers instead of asking again. `launch` plays a fresh start: it restarts the device,
 * resets the modules and may store a sign-in first. Requests go straight to a test server in the
 * same process, and `reads` keeps their paths, so the tests can count them. Modules needed later
 * in a test are imported after `launch`, so that they share the state of that start.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { startTestServer } from '../../../server/testing';

const EMAIL = 'ada@example.org';
let server: Awaited<ReturnType<typeof startTestServer>>;
let reads: string[];

beforeEach(async () => {
  device.erase();
  reads = [];
  server = await startTestServer({ people: [{ email: EMAIL }] });
  device.fetch = async (url, init) => {
    // The path with its query but without the base address, such as '/api/workspaces'.
    reads.push(url.slice(API_URL.length));
    return server.app.request(url.slice(API_URL.length), init);
  };
});
afterEach(() => void vi.useRealTimers());

async function launch({ signedIn }: { signedIn: boolean }) {
  device.restart();
  vi.resetModules();
  const session = await import('../session');
  // Without `signedIn` nothing is removed: a sign-in stored by an earlier launch stays on the
  // device.
  if (signedIn) {
    const { token, user, refreshToken } = (await server.signIn(EMAIL)).session;
    await session.saveAuth(token, user, refreshToken);
  }
  return import('./startup-prefetch');
}

test('nobody signed in: nothing is asked', async () => {
  const app = await launch({ signedIn: false });
  expect(await app.startStartupPrefetch()).toEqual({ authenticated: false });
  expect([app.takeStartupPrefetch('appData'), reads]).toEqual([null, []]);
});

test('each answer is fetched once and given once', async () => {
  const app = await launch({ signedIn: true });
  // Two starts at once share their requests: three reads in all, not six.
  const [first, second] = await Promise.all([app.startStartupPrefetch(), app.startStartupPrefetch()]);
  expect([first, second]).toEqual([{ authenticated: true }, { authenticated: true }]);
  // Sorted, because the requests run side by side and may be recorded in either order.
  expect(reads.toSorted()).toEqual(['/api/me', '/api/me/app-data?access=all', '/api/workspaces']);
  expect(await app.takeStartupPrefetch('workspaces')).toHaveLength(1);
  expect(app.takeStartupPrefetch('workspaces')).toBeNull();
  // `appData` has not been taken yet, so the null comes from its age of just over 30 seconds.
  vi.useFakeTimers({ now: Date.now() + 30_001 });
  expect(app.takeStartupPrefetch('appData')).toBeNull();
});

test('whoever signs in next is not given the answers', async () => {
  const app = await launch({ signedIn: true });
  await app.startStartupPrefetch();
  app.dropStartupPrefetch();
  expect(app.takeStartupPrefetch('appData')).toBeNull();
});

test('a session that the server has ended gives no answers', async () => {
  const app = await launch({ signedIn: true });
  // Replaced after the launch, so a token is stored on the device and only the server's refusal
  // can make the result false.
  device.fetch = async () => Response.json({ message: 'over' }, { status: 401 });
  expect(await app.startStartupPrefetch()).toEqual({ authenticated: false });
  expect(app.takeStartupPrefetch('appData')).toBeNull();
});

test.each([
  ['what the launch has read is not read again', false, 1],
  ['after a change it is', true, 2],
])('%s', async (_, hasChanged, times) => {
  const app = await launch({ signedIn: true });
  await app.startStartupPrefetch();
  const { markDataMutated } = await import('../freshness');
  const { refreshAppData } = await import('../app-data');
  // Marks the data as changed after the launch has read it, so the answer kept from then no longer
  // counts and a second request follows.
  if (hasChanged) markDataMutated('/api/projects');
  const data = await refreshAppData({ filter: app.STARTUP_APP_DATA_FILTER });
  expect(data?.currentUser?.email).toBe(EMAIL);
  expect(reads.filter((path) => path.startsWith('/api/me/app-data'))).toHaveLength(times);
});

test.each([
  ['what the phone has is not sent again', false, [200, 304]],
  ['all is read if the stored copy was changed here', true, [200, 200]],
])('at a later launch %s', async (_, isChanged, statuses) => {
  await server.control.plant({ notes: [{ title: 'List', owner: EMAIL }] });
  const look = async () => {
    // Only the first launch signs in, as nothing has been read by then. The second starts with
    // what the device has kept.
    const app = await launch({ signedIn: reads.length === 0 });
    await app.startStartupPrefetch();
    const appData = await import('../app-data');
    return { ...appData, data: await appData.refreshAppData({ filter: app.STARTUP_APP_DATA_FILTER }) };
  };
  const isStored = () => [...device.databases.values()][0]?.prepare('SELECT 1 FROM resources').get();
  const { data, upsertCachedEntity } = await look();
  // The copy is stored after the data is returned. Restarting sooner could leave the second launch
  // with nothing to compare.
  await expect.poll(isStored).toBeDefined();
  // This title exists only on the phone. A 304 would leave it in place, so the second launch must
  // read all again to get the server's notes back.
  if (isChanged) upsertCachedEntity('note', { ...data!.notes[0]!, title: 'Never sent' });
  // The changed copy is written without being awaited, so it gets a moment before the restart.
  await new Promise((resolve) => setTimeout(resolve, 30));
  expect((await look()).data!.notes).toEqual(data!.notes);
  const { requests } = await server.control.requests();
  const answers = requests.filter(({ path }) => path.startsWith('/api/me/app-data'));
  expect(answers.map(({ status }) => status)).toEqual(statuses);
});
