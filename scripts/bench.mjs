import { runTool, stopOnFailure } from './lib/run.mjs';
import { prepareScenes } from './lib/scenes.mjs';

async function bench() {
  const env = await prepareScenes();
  const args = ['run', '--config', 'bench/vitest.config.ts', '--reporter=dot', ...process.argv.slice(2)];
  const { code } = await runTool('vitest/vitest.mjs', args, { env, show: true });
  process.exit(code);
}

bench().catch(stopOnFailure);
