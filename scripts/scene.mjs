import { runTool, stopOnFailure } from './lib/run.mjs';
import { prepareScenes } from './lib/scenes.mjs';

async function scene() {
  const env = await prepareScenes();
  const args = ['run', '--config', 'scenes/vitest.config.ts', ...process.argv.slice(2)];
  const { code } = await runTool('vitest/vitest.mjs', args, { env, show: true });
  process.exit(code);
}

scene().catch(stopOnFailure);
