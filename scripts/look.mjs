import { inRoot, projectNode, run, stopOnFailure } from './lib/run.mjs';
import { prepareScenes } from './lib/scenes.mjs';

async function look() {
  const { code } = await run(projectNode(), [inRoot('scenes/look/main.ts'), ...process.argv.slice(2)], {
    env: await prepareScenes(),
    cwd: process.env.INIT_CWD ?? process.cwd(),
    show: true,
  });
  process.exit(code);
}

look().catch(stopOnFailure);
