import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { BrowserContext } from 'playwright-core';

const folder = fileURLToPath(new URL('../../dist/web/', import.meta.url));

/**
 * Hands the built app to a phone that has no connection, as an installed app would be there.
 * Everything else stays out of reach. Returns a function that ends it.
 */
export async function serveBuiltFiles(context: BrowserContext): Promise<() => Promise<void>> {
  await context.route('**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname.startsWith('/api/')) return route.abort('internetdisconnected');
    const file = join(folder, decodeURIComponent(pathname));
    const isFile = file.startsWith(folder) && existsSync(file) && statSync(file).isFile();
    return route.fulfill({ path: isFile ? file : join(folder, 'index.html') });
  });
  // A file may be on its way yet: two answers to one request are a failure.
  return () => context.unrouteAll({ behavior: 'wait' });
}
