import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

// The phones of all scenes are there too. Elsewhere, a day of this computer may be another one on the phone.
process.env.TZ = 'Europe/Warsaw';

export const resolve = {
  alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) },
  // A test gets the Node form of a device module where there is one.
  extensions: ['.node.ts', '.ts', '.tsx', '.mjs', '.js', '.json'],
};

export default defineConfig({
  resolve,
  test: {
    include: ['{src,server,scripts,storm}/**/*.test.{ts,tsx}'],
    testTimeout: 20_000,
    hookTimeout: 20_000,
  },
});
