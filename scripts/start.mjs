import { spawn } from 'node:child_process';
import { ensureBuilt } from './lib/build.mjs';
import { ensureInstalled } from './lib/install.mjs';
import { endings, inRoot, projectEnv, projectNode, root, stopOnFailure } from './lib/run.mjs';

async function start() {
  await ensureInstalled();
  await ensureBuilt();
  const server = spawn(projectNode(), [inRoot('server/main.ts')], {
    cwd: root,
    env: projectEnv(),
    stdio: 'inherit',
  });
  // The server closes its data itself; this process only waits for it.
  for (const signal of endings) process.on(signal, () => server.kill(signal));
  server.on('exit', (code, signal) => process.exit(code ?? (signal ? 0 : 1)));
}

start().catch(stopOnFailure);
