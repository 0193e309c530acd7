import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { resolve } from '../vitest.config.ts';

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  resolve,
  test: {
    include: ['phone/*.phone.ts'],
    // As long as a busy machine may need.
    testTimeout: 300_000,
    expect: { poll: { timeout: 30_000 } },
  },
});
