import { ensureBuilt } from './lib/build.mjs';
import { ensureChromium } from './lib/chromium.mjs';
import { ensureInstalled } from './lib/install.mjs';
import { inRoot, projectEnv, projectNode, run, stopOnFailure } from './lib/run.mjs';

async function look() {
  await ensureInstalled();
  const env = projectEnv({ CHROMIUM_PATH: await ensureChromium() });
  await ensureBuilt();
  const { code } = await run(projectNode(), [inRoot('scenes/look/main.ts'), ...process.argv.slice(2)], {
    env,
    cwd: process.env.INIT_CWD ?? process.cwd(),
    show: true,
  });
  process.exit(code);
}

look().catch(stopOnFailure);
