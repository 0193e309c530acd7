import { createApp, type ServerOptions } from './app.ts';
import type { Seed } from './seed/types.ts';
import { createTestControl } from './test-control.ts';

// biome-ignore lint/suspicious/noExplicitAny: a test reads whatever it expects to be there.
type Json = Record<string, any>;

/** A fresh server in this process, with quick password hashes, and people who call it. */
export async function startTestServer(seed: Seed = {}, options: ServerOptions = {}) {
  const app = createApp({
    test: true,
    hashPassword: (password) => `plain:${password}`,
    checkPassword: (password, hash) => hash === `plain:${password}`,
    ...options,
  });
  const control = createTestControl(app);
  const ids = await control.plant(seed);

  async function call(method: string, path: string, body?: object, headers: Record<string, string> = {}) {
    const response = await app.request(path, { method, headers, body: body && JSON.stringify(body) });
    return { status: response.status, headers: response.headers, body: (await response.json()) as Json };
  }

  /** Signs in by address, as a new device each time. */
  async function signIn(email: string) {
    const credential = { idToken: email };
    const { body } = await call('POST', '/api/mobile/oauth', { provider: 'google', credential });
    const as = (method: string) => (path: string, fields?: object, headers?: Record<string, string>) =>
      call(method, path, fields, { Authorization: `Bearer ${body.token}`, ...headers });
    return {
      session: body,
      get: as('GET'),
      post: as('POST'),
      put: as('PUT'),
      patch: as('PATCH'),
      delete: as('DELETE'),
    };
  }

  return { app, control, ids, call, signIn };
}

export type Device = Awaited<ReturnType<Awaited<ReturnType<typeof startTestServer>>['signIn']>>;
