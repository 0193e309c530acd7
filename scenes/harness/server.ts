import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import { type ServerType, serve } from '@hono/node-server';
import { speakHttps } from '../../server/https.ts';
import { makeCertificate } from '../../server/own-certificate.ts';
import { demoSeed } from '../../server/seed/demo.ts';
import type { Seed } from '../../server/seed/types.ts';
import { startTestServer } from '../../server/testing.ts';
import { elsewhere } from './browser.ts';

/** The password of everybody in the demo data. */
export const password = 'a-demo-password';

export type SceneServer = Awaited<ReturnType<typeof startServer>>;

/** Starts a server in this process, on a free port, with its data in memory. */
export async function startServer(seed: Seed = demoSeed(Date.now(), password)) {
  const staticDir = fileURLToPath(new URL('../../dist/web', import.meta.url));
  const { app, control, ids, signIn } = await startTestServer(seed, { staticDir });
  const silence = createSilence();
  const fetch: typeof app.fetch = async (request, ...rest) => {
    if (new URL(request.url).pathname.startsWith('/api/')) await silence.isOver();
    return app.fetch(request, ...rest);
  };
  const server = await new Promise<ServerType>((resolve) => {
    const started = serve({ fetch, port: 0, hostname: '127.0.0.1' }, () => resolve(started));
  });
  const { port } = server.address() as AddressInfo;
  const origin = `http://localhost:${port}`;
  app.env.publicUrl = origin;
  let others: Promise<string> | undefined;
  async function openToOthers() {
    speakHttps(server, await makeCertificate([elsewhere]));
    app.env.httpsPort = port;
    return `https://${elsewhere}:${port}`;
  }
  let stopped: Promise<void> | undefined;

  return {
    origin,
    /** Gives the address for other devices. */
    openToOthers: () => (others ??= openToOthers()),
    control,
    /** The ids of the seed's records, by kind and name: `ids.tasks['Test bakes']`. */
    ids,
    /** Another device of somebody, to make changes elsewhere: `(await signIn(email)).post(path, body)`. */
    signIn,
    /** Calls get no answer, though the connection to the server stays. The app's own files still load. */
    fallSilent: silence.begin,
    /** Answers all that has waited, too. */
    speak: silence.end,
    /** A line for each request so far, with its body and the answer's status. Skips the app's own files. */
    async log() {
      const { requests } = await control.requests();
      return requests
        .filter(({ path }) => !/^\/(_expo|assets)\//.test(path))
        .map(({ at, method, path, status, body }) =>
          `${at} ${status ?? '—'} ${method} ${path} ${body}`.trimEnd(),
        )
        .join('\n');
    },
    /** Can be called twice: a scene may stop the server before its end. */
    stop: () => {
      stopped ??= new Promise<void>((resolve) => {
        server.close(() => {
          app.close();
          resolve();
        });
        // A phone keeps its connections open.
        if ('closeAllConnections' in server) server.closeAllConnections();
      });
      return stopped;
    },
  };
}

function createSilence() {
  let over = Promise.resolve();
  let end = () => {};
  return {
    isOver: () => over,
    begin() {
      end();
      over = new Promise((resolve) => {
        end = resolve;
      });
    },
    end: () => end(),
  };
}
