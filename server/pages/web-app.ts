import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono } from 'hono';

/** The built browser app. Its own routes all start from the same page. */
export function webApp(app: Hono, root: string) {
  app.get('*', serveStatic({ root, onFound: (path, c) => c.header('Cache-Control', cachingOf(path)) }));
  app.get('*', async (c, next) => {
    const isRoute = !/\.\w+$/.test(c.req.path) && !c.req.path.startsWith('/api/');
    if (!isRoute || !existsSync(join(root, 'index.html'))) return next();
    c.header('Cache-Control', 'no-cache');
    return serveStatic({ root, path: 'index.html' })(c, next);
  });
}

/** Built files carry their content's hash in their name, pages don't. */
const cachingOf = (path: string) =>
  path.includes('/_expo/static/') ? 'max-age=31536000, immutable' : 'no-cache';
