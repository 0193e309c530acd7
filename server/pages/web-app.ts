import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono } from 'hono';
import type { Env } from '../env.ts';
import { toHttps } from '../https.ts';

/** The built browser app. Its own routes all start from the same page. */
export function webApp(app: Hono, env: Env, root: string) {
  const isRoute = (path: string) => !/\.\w+$/.test(path) && !path.startsWith('/api/');
  // Only `/index.html` still opens over plain HTTP: what was left unsent there lies in that address's own storage.
  app.get('*', (c, next) => (isRoute(c.req.path) ? toHttps(env)(c, next) : next()));
  const onFound = (path: string, c: Context) => c.header('Cache-Control', cachingOf(path));
  // The build has put a compressed form beside each file that is worth it.
  app.get('*', serveStatic({ root, precompressed: true, onFound }));
  app.get('*', async (c, next) => {
    if (!isRoute(c.req.path) || !existsSync(join(root, 'index.html'))) return next();
    c.header('Cache-Control', 'no-cache');
    return serveStatic({ root, precompressed: true, path: 'index.html' })(c, next);
  });
}

/** Most built files carry their content's hash in their name, pages don't. */
const cachingOf = (path: string) =>
  /[.-][\da-f]{32}\./.test(path) ? 'max-age=31536000, immutable' : 'no-cache';
