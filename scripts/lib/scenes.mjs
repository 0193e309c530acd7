import { ensureBuilt } from './build.mjs';
import { ensureChromium } from './chromium.mjs';
import { ensureInstalled } from './install.mjs';
import { projectEnv } from './run.mjs';

/** Prepares what scenes need, and returns the environment for running them. */
export async function prepareScenes() {
  // Built without an address, the app talks to the server that it came from: here, that of each scene.
  delete process.env.API_URL;
  await ensureInstalled();
  const CHROMIUM_PATH = await ensureChromium();
  await ensureBuilt();
  return projectEnv({ CHROMIUM_PATH });
}
