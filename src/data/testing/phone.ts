import { setImmediate } from 'node:timers/promises';
import { vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { startTestServer } from '../../../server/testing';
import { userIdOf } from '../identity';

type Server = Awaited<ReturnType<typeof startTestServer>>;
type Seed = Parameters<typeof startTestServer>[0];

const isCutOff = () => device.network.connected === false;

/** A phone with the real data core, on a real server in this process. */
export async function startPhone(seed: Seed) {
  device.restart();
  device.erase();
  const server: Server = await startTestServer(seed);
  device.fetch = async (url, init) => {
    if (isCutOff()) throw new TypeError('Network request failed');
    return server.app.request(url.slice(API_URL.length), init);
  };
  let app = await loadApp();
  const userId = async () => userIdOf(await app.getUser());

  return {
    server,
    get app() {
      return app;
    },
    /** Kills the app, whatever it is doing, and opens it again. */
    async restart() {
      device.restart();
      app = await loadApp();
    },
    /**
     * Lets no answer come any more. `isHeard` tells whether the server still gets the requests. Then closes the page
     * as a browser does: of what the app does as it is left, only the key-value store gets something.
     */
    async closePage(work: () => unknown, isHeard = true) {
      const { fetch, refusesWrite } = device;
      device.fetch = (...request) => {
        if (isHeard) void fetch(...request);
        return new Promise(() => {});
      };
      await work();
      await setImmediate();
      device.refusesWrite = () => true;
      device.setAppState('background');
      await setImmediate();
      device.refusesWrite = refusesWrite;
      device.fetch = fetch;
      await this.restart();
    },
    /** From now on, tells whether a text that the device keeps for the next start was missing there in between. */
    watchKept() {
      const moments: string[] = [];
      for (const name of ['set', 'delete'] as const) {
        const work = Map.prototype[name] as (...given: unknown[]) => never;
        vi.spyOn(device.keyValues, name).mockImplementation((...given: unknown[]) => {
          const result = work.apply(device.keyValues, given);
          moments.push([...device.keyValues].filter(([key]) => key.includes('cut-off')).join());
          return result;
        });
      }
      return (text: string) => {
        const isKept = (moment: string) => moment.includes(text);
        const all = moments.slice(moments.findIndex(isKept), moments.findLastIndex(isKept) + 1);
        return all.length === 0 || !all.every(isKept);
      };
    },
    async signIn(email: string) {
      const { token, user, refreshToken } = await app.api.socialLogin('google', { idToken: email });
      await app.clearWorkspaceSession(user);
      await app.saveAuth(token, user, refreshToken);
      await app.runSyncEngine();
    },
    async signOut() {
      await app.clearWorkspaceSession(await app.getUser());
      await app.clearAuth();
    },
    goOffline: () => device.setNetwork({ connected: false, reachable: false }),
    /** Restores the connection, and waits until the queued changes have been tried. */
    async goOnline() {
      device.setNetwork({ connected: true, reachable: true });
      await app.runSyncEngine();
    },
    changes: changesSeenBy(server),
    queue: async () => app.listOperations(await userId()),
    async conflicts() {
      const all = await app.listConflicts(await userId());
      return all.filter(({ resolution_status }) => resolution_status === 'unresolved');
    },
    /** Resolves the newest open conflict, and sends what results from it. */
    async settle(resolution: Parameters<typeof app.resolveConflict>[2]) {
      const [conflict] = await this.conflicts();
      await app.resolveConflict(await userId(), String(conflict?.conflict_id), resolution);
      await app.runSyncEngine();
    },
  };
}

export type Phone = Awaited<ReturnType<typeof startPhone>>;

/** Each call of the returned function gives the changes that the server got since the previous call. */
function changesSeenBy(server: Server) {
  let seen = 0;
  return async () => {
    const { mark, requests } = await server.control.requests(seen);
    seen = mark;
    return requests
      .filter(({ method, path }) => !['GET', 'HEAD'].includes(method) && !path.startsWith('/api/mobile/'))
      .map(({ method, path, idempotencyKey, body, status }) => ({
        call: `${method} ${path}`,
        key: idempotencyKey,
        body: JSON.parse(body || '{}'),
        status,
      }));
  };
}

async function loadApp() {
  vi.resetModules();
  const { api } = await import('../api');
  const appData = await import('../app-data');
  const { connectLoginRedirect } = await import('../http');
  const { serverIdOf, subscribeItemIds } = await import('../offline');
  const session = await import('../session');
  const sync = await import('../sync');
  const unsettled = await import('../sync/unsettled');
  const { clearWorkspaceSession } = await import('../workspaces');
  sync.startSyncEngine();
  return {
    ...session,
    ...sync,
    ...appData,
    ...unsettled,
    api,
    clearWorkspaceSession,
    connectLoginRedirect,
    serverIdOf,
    subscribeItemIds,
  };
}
