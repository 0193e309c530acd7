import { inRoot, projectEnv, runTool } from './run.mjs';
import { vitest } from './vitest.mjs';

const build = [
  'export',
  '-p',
  'android',
  '--dev',
  '--no-bytecode',
  '--no-minify',
  '--output-dir',
  'dist/phone',
];

/** Runs the app's Android code, as built for development, on a stand-in for a phone. */
export async function tryOnPhone() {
  const env = projectEnv({ EXPO_OVERRIDE_METRO_CONFIG: inRoot('phone/metro.config.cjs') });
  const built = await runTool('expo/bin/cli', build, { env });
  return built.code === 0 ? vitest('phone', 'phone/vitest.config.ts', projectEnv()) : built;
}
