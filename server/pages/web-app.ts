import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono } from 'hono';

/** The built browser app. Its own routes all start from the same page. */
export function webApp(app: Hono, root: string) {
  const onFound = (path: string, c: Context) => c.header('Cache-Control', cachingOf(path));
  // The build has put a compressed form beside each file that is worth it.
  app.get('*', serveStatic({ root, precompressed: true, onFound }));
  app.get('*', async (c, next) => {
    const isRoute = !/\.\w+$/.test(c.req.path) && !c.req.path.startsWith('/api/');
    if (!isRoute || !existsSync(join(root, 'index.html'))) return next();
    c.header('Cache-Control', 'no-cache');
    return serveStatic({ root, precompressed: true, path: 'index.html' })(c, next);
  });
}

/** Most built files carry their content's hash in their name, pages don't. */
const cachingOf = (path: string) =>
  /[.-][\da-f]{32}\./.test(path) ? 'max-age=31536000, immutable' : 'no-cache';
