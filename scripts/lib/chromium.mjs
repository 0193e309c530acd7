import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run, Stop } from './run.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** macOS and Windows keep programs off the PATH. */
const places = {
  darwin: ['Google Chrome', 'Chromium', 'Microsoft Edge'].map(
    (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
  ),
  win32: ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].flatMap(
    (program) =>
      ['PROGRAMFILES', 'PROGRAMFILES(X86)', 'LOCALAPPDATA'].map((folder) =>
        join(process.env[folder] ?? '', program),
      ),
  ),
};

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function find() {
  const set = process.env.CHROMIUM_PATH;
  if (set) {
    if (!isProgram(set)) throw new Stop(`CHROMIUM_PATH names ${set}, which is not a program.`);
    return set;
  }
  const folders = (process.env.PATH ?? '').split(delimiter);
  const onPath = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [...onPath, ...(places[process.platform] ?? [])].find(isProgram);
}

const advice = 'Install Chromium, or set CHROMIUM_PATH to the one you have.';

/** Gives the path of a Chromium, installing Debian's where that is possible. */
export async function ensureChromium() {
  const found = find();
  if (found) return found;
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) {
    throw new Stop(`The scenes need a Chromium, and none was found. ${advice}`);
  }
  console.log('Installing Chromium…');
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  // Waits for apt's lock: a machine that has just started may still be installing things of its own.
  const patient = ['-o', 'DPkg::Lock::Timeout=300', '-y', '--no-install-recommends'];
  await run('apt-get', ['update'], { env });
  const { output } = await run('apt-get', [...patient, 'install', 'chromium'], { env });
  const installed = find();
  if (!installed) throw new Stop(`${output}\nChromium could not be installed. ${advice}`);
  return installed;
}
