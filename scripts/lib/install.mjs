import { existsSync, readFileSync } from 'node:fs';
import { inRoot, machineEnv, projectNode, run, Stop } from './run.mjs';

const packagesIn = (path) => JSON.parse(readFileSync(inRoot(path), 'utf8')).packages;

/** Whether node_modules holds what the lock file asks for; npm notes there what it has installed. */
function isInstalled() {
  if (!projectNode() || !existsSync(inRoot('node_modules/.package-lock.json'))) return false;
  const present = packagesIn('node_modules/.package-lock.json');
  return Object.entries(packagesIn('package-lock.json')).every(([path, wanted]) => {
    if (path === '') return true;
    // Packages for other systems are left out.
    if (!present[path]) return wanted.optional;
    return present[path].version === wanted.version && existsSync(inRoot(path));
  });
}

export async function ensureInstalled() {
  const [major] = process.versions.node.split('.').map(Number);
  if (major < 20) throw new Stop(`Node.js 24 or newer is needed; this is ${process.versions.node}.`);
  if (isInstalled()) return;
  // Windows can't replace a program that is running, and npm starts this with the project's own Node.js.
  if (process.platform === 'win32' && process.execPath.startsWith(inRoot('node_modules'))) {
    throw new Stop('The packages have changed. Run npm ci, then try again.');
  }
  console.log('Installing packages (about a minute)…');
  const { code, output } = await run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund'], {
    env: machineEnv(),
    // Asked to end, npm tidies up for half a minute, while the next start is already installing.
    ending: 'SIGKILL',
  });
  if (code !== 0) throw new Stop(`${output}\nThe packages could not be installed: see above.`);
  if (!projectNode()) {
    throw new Stop('npm could not fetch Node.js 24. Try again, or install Node.js 24 or newer yourself.');
  }
}
