import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { BrowserContext } from 'playwright-core';

const folder = fileURLToPath(new URL('../../dist/web/', import.meta.url));

/**
 * Serves the built app to a phone without a connection, since an installed app would be there too.
 * Calls of the server fail. Returns a function that stops it.
 */
export async function serveBuiltFiles(context: BrowserContext): Promise<() => Promise<void>> {
  await context.route('**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname.startsWith('/api/')) return route.abort('internetdisconnected');
    const file = join(folder, decodeURIComponent(pathname));
    const isFile = file.startsWith(folder) && existsSync(file) && statSync(file).isFile();
    return route.fulfill({ path: isFile ? file : join(folder, 'index.html') });
  });
  // Waits for requests that are still being answered: a second answer would be an error.
  return () => context.unrouteAll({ behavior: 'wait' });
}
