import { ensureInstalled } from './lib/install.mjs';
import { runTool, stopOnFailure } from './lib/run.mjs';

async function bench() {
  await ensureInstalled();
  const args = ['run', '--config', 'bench/vitest.config.ts', '--reporter=dot', ...process.argv.slice(2)];
  const { code } = await runTool('vitest/vitest.mjs', args, { show: true });
  process.exit(code);
}

bench().catch(stopOnFailure);
