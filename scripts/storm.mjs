import { ensureInstalled } from './lib/install.mjs';
import { inRoot, projectNode, run, stopOnFailure } from './lib/run.mjs';

async function storm() {
  await ensureInstalled();
  const { code } = await run(projectNode(), [inRoot('storm/main.ts'), ...process.argv.slice(2)], {
    show: true,
  });
  process.exit(code);
}

storm().catch(stopOnFailure);
