import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative, sep } from 'node:path';

/** Whether a built file's name changes with its content. */
export const hasHash = /[.-][\da-f]{32}[.@]/;
const start = `<script>
    // Only pages from this computer or over HTTPS have service workers.
    addEventListener('load', async () => {
      const worker = await navigator.serviceWorker?.register('/service-worker.js').catch(() => {});
      // Browsers check for a new worker only now and then, and the connection may be gone by then.
      worker?.update().catch(() => {});
    });
  </script>
</head>`;

const constants = (values) =>
  Object.entries(values)
    .map(([name, value]) => `const ${name} = ${JSON.stringify(value)};\n`)
    .join('');

/** Makes the browser keep the app that was built into this folder: it then opens without a connection. */
export function addServiceWorker(folder) {
  const page = join(folder, 'index.html');
  const startPage = readFileSync(page, 'utf8').replace('</head>', start);
  const files = readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && hasHash.test(entry.name))
    .map((entry) => `/${relative(folder, join(entry.parentPath, entry.name)).split(sep).join('/')}`)
    .sort();
  const version = createHash('sha256')
    .update(JSON.stringify([startPage, files]))
    .digest('hex');
  const worker = readFileSync(new URL('worker.js', import.meta.url), 'utf8');
  writeFileSync(page, startPage);
  writeFileSync(join(folder, 'service-worker.js'), constants({ version, files, startPage }) + worker);
}
