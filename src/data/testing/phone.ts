import { vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { type Device, startTestServer } from '../../../server/testing';

type Server = Awaited<ReturnType<typeof startTestServer>>;
type Seed = Parameters<typeof startTestServer>[0];

const online = { connected: true, reachable: true };
const offline = { connected: false, reachable: false };

/** A phone with the real data core, on a real server in this process. */
export async function startPhone(seed: Seed) {
  device.restart();
  device.erase();
  const server: Server = await startTestServer(seed);
  device.fetch = (url, init) => {
    if (device.network.connected === false) return Promise.reject(new TypeError('Network request failed'));
    return Promise.resolve(server.app.request(url.slice(API_URL.length), init));
  };
  let app = await loadApp();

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
    goOffline: () => device.setNetwork(offline),
    /** The connection is back, and all that this sets off has come to its end. */
    async goOnline() {
      device.setNetwork(online);
      await vi.waitFor(async () => {
        await app.runSyncEngine();
        if (await this.hasDue()) throw new Error('Changes still wait.');
      });
    },
    async hasDue() {
      return (await this.queue()).some(
        ({ status, next_retry_at }) => status === 'pending' && next_retry_at === 0,
      );
    },
    /** The changes that the server was sent since the last call. */
    changes: changesSeenBy(server),
    queue: async () => app.listOperations(String((await app.getUser())?._id)),
    conflicts: async () =>
      (await app.listConflicts(String((await app.getUser())?._id))).filter(
        ({ resolution_status }) => resolution_status === 'unresolved',
      ),
  };
}

export type Phone = Awaited<ReturnType<typeof startPhone>>;
export type { Device };

function changesSeenBy(server: Server) {
  let seen = 0;
  return async () => {
    const { mark, requests } = await server.control.requests(seen);
    seen = mark;
    return requests
      .filter(({ method, path }) => method !== 'GET' && !path.startsWith('/api/mobile/'))
      .map(({ method, path, idempotencyKey, body, status }) => ({
        call: `${method} ${path}`,
        key: idempotencyKey,
        body: JSON.parse(body),
        status,
      }));
  };
}

async function loadApp() {
  vi.resetModules();
  const session = await import('../session');
  const sync = await import('../sync');
  const { api } = await import('../api');
  const appData = await import('../app-data');
  const { clearWorkspaceSession } = await import('../workspaces');
  const { connectLoginRedirect } = await import('../http');
  const { serverIdOf } = await import('../offline');
  sync.startSyncEngine();
  return { ...session, ...sync, ...appData, api, clearWorkspaceSession, connectLoginRedirect, serverIdOf };
}
