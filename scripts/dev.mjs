import { spawn } from 'node:child_process';
import { ensureInstalled } from './lib/install.mjs';
import { inRoot, projectEnv, projectNode, root, stopOnFailure } from './lib/run.mjs';

async function dev() {
  await ensureInstalled();
  const port = process.env.PORT || '4000';
  const start = (args, extra) =>
    spawn(projectNode(), args, { cwd: root, stdio: 'inherit', env: projectEnv(extra) });
  const both = [
    start(['--watch-path', inRoot('server'), '--watch-preserve-output', inRoot('server/main.ts')], {
      PORT: port,
    }),
    start([inRoot('node_modules/expo/bin/cli'), 'start', '--web', '--localhost'], {
      API_URL: `http://localhost:${port}`,
    }),
  ];
  // When one ends, the other is stopped: neither is of use alone.
  for (const each of both) {
    each.on('exit', (code) => {
      for (const other of both) other.kill();
      process.exitCode ||= code ?? 0;
    });
  }
}

dev().catch(stopOnFailure);
