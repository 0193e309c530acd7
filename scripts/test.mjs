import { bundleForAndroid, checkManifest } from './lib/android.mjs';
import { ensureBuilt } from './lib/build.mjs';
import { ensureChromium } from './lib/chromium.mjs';
import { ensureInstalled } from './lib/install.mjs';
import { tryOnPhone } from './lib/phone.mjs';
import { projectEnv, runTool, Stop, stopOnFailure } from './lib/run.mjs';
import { vitest } from './lib/vitest.mjs';

const phoneServer = 'https://tenvolis.example';
let passed = 0;
const failures = [];

/** Runs one step and prints how it went, with the step's own output only if it failed. */
async function step(name, work) {
  const start = Date.now();
  const result = await work();
  const failed = result.failures ?? (result.code === 0 ? [] : [name]);
  passed += result.passed ?? (result.code === 0 ? 1 : 0);
  failures.push(...failed);
  const seconds = ((Date.now() - start) / 1000).toFixed(1);
  if (failed.length > 0) console.log(`\n${result.output.trimEnd()}\n`);
  console.log(`${failed.length > 0 ? '✗' : '✓'} ${name} (${seconds} s)`);
  return failed.length === 0;
}

const buildForBrowser = () =>
  ensureBuilt().then(
    () => ({ code: 0 }),
    (error) => {
      if (error instanceof Stop) return { code: 1, output: error.message };
      throw error;
    },
  );

async function test() {
  delete process.env.API_URL;
  const [chromium] = await Promise.all([ensureChromium(), ensureInstalled()]);

  const inCode = async () => {
    await step('types', () => runTool('typescript/bin/tsc', ['--noEmit']));
    await step('lint', () => runTool('@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '.']));
    await step('code tests', () => vitest('code tests', 'vitest.config.ts', projectEnv()));
  };
  const inBuilds = async () => {
    const isBuilt = await step('browser build', buildForBrowser);
    await step('Android bundle', () => bundleForAndroid(phoneServer));
    await step('Android manifest', () => checkManifest(phoneServer));
    await step('phone', tryOnPhone);
    return isBuilt;
  };
  const [, isBuilt] = await Promise.all([inCode(), inBuilds()]);
  // Scenes run alone: they keep all cores busy.
  const env = projectEnv({ CHROMIUM_PATH: chromium });
  if (isBuilt) await step('scenes', () => vitest('scenes', 'scenes/vitest.config.ts', env));
  else failures.push('scenes: not run, for want of a browser build');

  if (failures.length > 0) console.log(`\nFailed:\n${failures.map((name) => `  ${name}`).join('\n')}`);
  console.log(`\n${passed} passed, ${failures.length} failed`);
  process.exit(failures.length > 0 ? 1 : 0);
}

test().catch(stopOnFailure);
