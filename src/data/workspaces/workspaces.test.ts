import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { startTestServer } from '../../../server/testing';

const surroundings = { onSignInScreen: false, onSignedIn: () => {}, onSignedOut: () => {} };
let server: Awaited<ReturnType<typeof startTestServer>>;

beforeEach(async () => {
  device.erase();
  server = await startTestServer({
    people: [{ email: 'ada@example.org' }, { email: 'bo@example.org' }],
    workspaces: [{ name: 'Studio', members: { 'ada@example.org': 'owner', 'bo@example.org': 'member' } }],
  });
  connect();
});

const connect = () => {
  device.fetch = async (url, init) => server.app.request(url.slice(API_URL.length), init);
};
const disconnect = () => {
  device.fetch = () => Promise.reject(new TypeError('Network request failed'));
};

/** A start of the app on the same phone. */
async function launch() {
  device.restart();
  vi.resetModules();
  return { ...(await import('./index')), ...(await import('../session')) };
}
type App = Awaited<ReturnType<typeof launch>>;

async function signIn(app: App, email: string) {
  const { session } = await server.signIn(email);
  await app.clearWorkspaceSession(session.user);
  await app.saveAuth(session.token, session.user, session.refreshToken);
}

async function chooseStudio(app: App) {
  const studio = app.getWorkspaceState().filters.find(({ type }) => type === 'company');
  await app.selectFilter(studio);
  return studio;
}

test('a choice lasts for the run, and each start opens on all workspaces', async () => {
  const app = await launch();
  await signIn(app, 'ada@example.org');
  await app.refreshWorkspaces(surroundings);
  expect(app.getWorkspaceState()).toMatchObject({
    chosen: { type: 'all' },
    initialized: true,
    loading: false,
  });
  const studio = await chooseStudio(app);
  await app.refreshWorkspaces(surroundings);
  expect(app.getWorkspaceState().chosen).toEqual(studio);

  const next = await launch();
  await next.refreshWorkspaces(surroundings);
  expect(next.getWorkspaceState().chosen.type).toBe('all');
  expect([...device.keyValues].find(([key]) => key.startsWith('vemra:active-workspace'))?.[1]).toBe('all');
});

test('the same workspaces leave what was read before; others mean reading it anew', async () => {
  const app = await launch();
  const { hydrateAppDataCache, refreshAppData } = await import('../app-data');
  const { subscribeReminderChanges } = await import('../resource-caches');
  const onReminders = vi.fn();
  subscribeReminderChanges(onReminders);
  await signIn(app, 'ada@example.org');
  await app.refreshWorkspaces(surroundings);
  const copy = await refreshAppData({ force: true });
  await app.refreshWorkspaces(surroundings);
  expect(await hydrateAppDataCache()).toBe(copy);
  expect(onReminders).not.toHaveBeenCalled();
  const tablet = await server.signIn('ada@example.org');
  await tablet.post('/api/workspaces', { name: 'Shop' });
  await app.refreshWorkspaces(surroundings);
  expect(await hydrateAppDataCache()).not.toBe(copy);
  expect(onReminders).toHaveBeenCalledTimes(1);
});

test('the content tells when a workspace is joined elsewhere or lost', async () => {
  const app = await launch();
  const { refreshAppData } = await import('../app-data');
  await signIn(app, 'bo@example.org');
  await app.refreshWorkspaces(surroundings);
  const onChange = vi.fn(() => app.refreshWorkspaces(surroundings));
  app.watchJoinedOrLostWorkspaces(onChange);
  await refreshAppData({ force: true });
  expect(onChange).not.toHaveBeenCalled();
  await (await server.signIn('bo@example.org')).post('/api/workspaces', { name: 'Shop' });
  await refreshAppData({ force: true });
  await vi.waitFor(() =>
    expect(app.getWorkspaceState().workspaces.map(({ name }) => name)).toContain('Shop'),
  );
  const studio = app.getWorkspaceState().workspaces.find(({ name }) => name === 'Studio');
  const owner = await server.signIn('ada@example.org');
  await owner.post(`/api/workspaces/${studio?._id}/delete`, { confirmName: 'Studio' });
  await refreshAppData({ force: true });
  expect(onChange).toHaveBeenCalledTimes(2);
});

test('without a connection the lists of the last run stand', async () => {
  const app = await launch();
  await signIn(app, 'ada@example.org');
  await app.refreshWorkspaces(surroundings);
  const { workspaces } = app.getWorkspaceState();
  await chooseStudio(app);

  const next = await launch();
  disconnect();
  await next.refreshWorkspaces(surroundings);
  expect(next.getWorkspaceState()).toMatchObject({ workspaces, initialized: true, loading: false });
  expect(next.getWorkspaceState().failure).toBeInstanceOf(Error);
  expect(workspaces.map(({ name }) => name)).toContain('Studio');

  // The choice of the last run must not come back with the connection.
  connect();
  await next.refreshWorkspaces(surroundings);
  expect(next.getWorkspaceState()).toMatchObject({ chosen: { type: 'all' }, failure: null });
});

test('a slow load takes back nothing that a newer one has shown, and counts if the newer one fails', async () => {
  const app = await launch();
  await signIn(app, 'ada@example.org');
  await app.refreshWorkspaces(surroundings);
  const shown = () => app.getWorkspaceState().workspaces.map(({ name }) => name);
  const send = device.fetch;
  /** Begins a load whose answers are those of now, but arrive only once `release` is called. */
  async function beginSlowLoad() {
    let release = () => {};
    const held = new Promise<void>((resolve) => (release = resolve));
    let answered = 0;
    device.fetch = async (url, init) => {
      const answer = await send(url, init);
      answered += 1;
      await held;
      return answer;
    };
    const load = app.refreshWorkspaces(surroundings);
    await vi.waitFor(() => expect(answered).toBe(3));
    device.fetch = send;
    return { load, release };
  }
  const { api } = await import('../api');

  const older = await beginSlowLoad();
  await api.createWorkspace({ name: 'Shop' });
  await app.refreshWorkspaces(surroundings);
  older.release();
  await older.load;
  expect(shown()).toContain('Shop');

  await api.createWorkspace({ name: 'Mill' });
  const slow = await beginSlowLoad();
  await api.createWorkspace({ name: 'Inn' });
  disconnect();
  await app.refreshWorkspaces(surroundings);
  slow.release();
  await slow.load;
  expect(shown()).toContain('Mill');
  // The newest lists are still missing, so the app has to load again.
  expect(app.getWorkspaceState()).toMatchObject({ failure: expect.any(Error), loading: false });
});

test('a load that outlives its session shows nothing of it', async () => {
  const app = await launch();
  await signIn(app, 'ada@example.org');
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  const send = device.fetch;
  device.fetch = async (url, init) => {
    const answer = await send(url, init);
    await held;
    return answer;
  };
  const late = app.refreshWorkspaces(surroundings);
  await vi.waitFor(() => expect(app.getWorkspaceState().loading).toBe(true));

  const user = await app.getUser();
  await app.clearWorkspaceSession(user);
  await app.clearAuth();
  await app.refreshWorkspaces(surroundings);
  release();
  await late;
  expect(app.getWorkspaceState()).toMatchObject({
    userId: '',
    workspaces: [],
    loading: false,
    initialized: true,
  });
  expect([...device.keyValues.keys()]).toEqual([]);
  expect(await app.getUser()).toBeNull();
});
