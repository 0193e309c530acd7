import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { resolve } from '../vitest.config.ts';

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  resolve,
  test: {
    include: ['bench/**/*.bench.ts'],
    // One at a time, or they would measure each other.
    fileParallelism: false,
    disableConsoleIntercept: true,
    testTimeout: 300_000,
  },
});
