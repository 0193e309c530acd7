import { rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { resolve } from '../vitest.config.ts';

// Pictures and logs of earlier failures would only mislead.
rmSync(fileURLToPath(new URL('.out', import.meta.url)), { recursive: true, force: true });

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  resolve,
  test: {
    include: ['scenes/**/*.scene.ts'],
    // Each worker has a browser of its own, which takes more than one core. On a busy computer people's
    // gestures would come too slowly for the app.
    maxWorkers: Math.max(1, Math.floor(availableParallelism() / 2)),
    // One worker plays many files, with the same browser.
    isolate: false,
    sequence: { concurrent: true },
    maxConcurrency: 2,
    expect: { poll: { timeout: 30_000 } },
    testTimeout: 120_000,
    hookTimeout: 60_000,
  },
});
