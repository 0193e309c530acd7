import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { BrowserContext } from 'playwright-core';

const folder = fileURLToPath(new URL('../../dist/web/', import.meta.url));

/**
 * Lets the browser load the app's own files without a connection, as an installed app has them on the phone.
 * Requests to `/api/` fail. Returns a function that ends this.
 */
export async function serveBuiltFiles(context: BrowserContext): Promise<() => Promise<void>> {
  await context.route('**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname.startsWith('/api/')) return route.abort('internetdisconnected');
    const file = join(folder, decodeURIComponent(pathname));
    const isFile = file.startsWith(folder) && existsSync(file) && statSync(file).isFile();
    return route.fulfill({ path: isFile ? file : join(folder, 'index.html') });
  });
  // Without 'wait', Playwright sends the requests in flight to the server, and `fulfill` then throws.
  return () => context.unrouteAll({ behavior: 'wait' });
}
