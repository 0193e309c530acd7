// Import no packages in the .mjs files of scripts/: they run before anything is installed, on Node 20 too.
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, isAbsolute, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('../../', import.meta.url));
export const inRoot = (...parts) => join(root, ...parts);

const isWindows = process.platform === 'win32';
const broughtNode = inRoot('node_modules/node/bin', isWindows ? 'node.exe' : 'node');
const isNewEnough = Number.parseInt(process.versions.node, 10) >= 24;

/**
 * The Node.js that the project brings, since the machine's own may be too old for the server and the tools. It can't
 * be had for every system: there, the machine's own does the work, if it is new enough.
 */
export const projectNode = () => [broughtNode, ...(isNewEnough ? [process.execPath] : [])].find(existsSync);

const ownBin = inRoot('node_modules/.bin');

function pathWithout(folder) {
  return (process.env.PATH ?? '').split(delimiter).filter((entry) => entry !== folder);
}

/** For `npm ci`, which replaces the project's own tools: the PATH has only those of the machine. */
export const machineEnv = () => ({ ...process.env, PATH: pathWithout(ownBin).join(delimiter) });

export const projectEnv = (extra = {}) => ({
  ...process.env,
  PATH: [ownBin, ...pathWithout(ownBin)].join(delimiter),
  // Expo would report each build to its maker, and fail where the home folder can't be written to.
  EXPO_NO_TELEMETRY: '1',
  ...(!process.stdout.isTTY && { NO_COLOR: '1' }),
  ...extra,
});

export const endings = ['SIGINT', 'SIGTERM', 'SIGHUP'];

/** A failure whose message is all that the reader needs. */
export class Stop extends Error {}

/** Ends the process with one plain sentence for what we foresaw, and the whole error for what we didn't. */
export function stopOnFailure(error) {
  console.error(error instanceof Stop ? error.message : error);
  process.exit(1);
}

/** What is running, with the signal that ends it. */
const running = new Map();
process.on('exit', () => {
  for (const [child, ending] of running) child.kill(ending);
});
const giveUp = () => process.exit(1);

function track(child, ending) {
  if (running.size === 0) for (const signal of endings) process.on(signal, giveUp);
  running.set(child, ending);
}

function forget(child) {
  running.delete(child);
  if (running.size === 0) for (const signal of endings) process.off(signal, giveUp);
}

/**
 * Runs a command to its end and gives its exit code with everything that it printed. If this process ends first, the
 * command gets the signal `ending`. With `onMessage`, it can send messages through `process.send`.
 */
export function run(
  command,
  args,
  { env = projectEnv(), cwd = root, show = false, signal, ending = 'SIGTERM', onMessage } = {},
) {
  // Windows starts scripts, such as npm, only through a shell. It takes spaces and quotes apart, so programs, which
  // get paths and what people typed, are started without one, by their whole path.
  const shell = isWindows && !isAbsolute(command);
  const [program, words] = shell ? [[command, ...args].join(' '), []] : [command, args];
  return new Promise((resolve) => {
    const child = spawn(program, words, {
      cwd,
      env,
      stdio: ['ignore', show ? 'inherit' : 'pipe', show ? 'inherit' : 'pipe', ...(onMessage ? ['ipc'] : [])],
      signal,
      shell,
    });
    track(child, ending);
    let output = '';
    const keep = (chunk) => {
      output += chunk;
    };
    child.stdout?.setEncoding('utf8').on('data', keep);
    child.stderr?.setEncoding('utf8').on('data', keep);
    if (onMessage) child.on('message', onMessage);
    const end = (code, text) => {
      forget(child);
      resolve({ code, output: text });
    };
    child.on('error', (error) => end(1, `${output}${error.message}\n`));
    child.on('close', (code, signal) => end(code ?? 1, signal ? `${output}Ended by ${signal}.\n` : output));
  });
}

/** Runs a script of an installed package under the project's own Node.js. */
export const runTool = (script, args, options) => {
  const path = inRoot('node_modules', script);
  if (!existsSync(path)) throw new Stop(`${script} is not installed. Run npm ci.`);
  return run(projectNode(), [path, ...args], options);
};
