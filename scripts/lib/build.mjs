import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { cp } from 'node:fs/promises';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { keepReplacedFiles } from './replaced-files.mjs';
import { inRoot, runTool, Stop } from './run.mjs';
import { addServiceWorker } from './service-worker/add.mjs';

const sources = [
  'entry.ts',
  'routes',
  'src',
  'assets',
  'app.config.ts',
  'metro.config.cjs',
  'scripts/lib/note-page.cjs',
  'scripts/lib/service-worker',
  'tsconfig.json',
  'package-lock.json',
];
const notInTheApp = /\.(test|node)\.tsx?$|\.md$/;

function* filesUnder(path) {
  if (!existsSync(inRoot(path))) return;
  const entries = readdirSync(inRoot(path), { withFileTypes: true }).sort((a, b) =>
    a.name < b.name ? -1 : 1,
  );
  for (const entry of entries) {
    const inner = join(path, entry.name);
    if (entry.isDirectory()) yield* filesUnder(inner);
    else if (!notInTheApp.test(entry.name)) yield inner;
  }
}

function digestOfSources() {
  const hash = createHash('sha256').update(process.env.API_URL ?? '');
  for (const source of sources) {
    const files = source.includes('.') ? [source] : filesUnder(source);
    for (const file of files) hash.update(`\0${file}\0`).update(readFileSync(inRoot(file)));
  }
  return hash.digest('hex');
}

const compressible = /\.(js|css|html|json|svg|ttf|wasm)$/;
const smallestToCompress = 1024;

/** Puts a compressed form beside each file, so that the server needn't make it for every visit. */
function compressFiles(folder) {
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
    if (!entry.isFile() || !compressible.test(entry.name)) continue;
    const file = join(entry.parentPath, entry.name);
    const content = readFileSync(file);
    if (content.length >= smallestToCompress) writeFileSync(`${file}.gz`, gzipSync(content));
  }
}

const webBuild = inRoot('dist/web');
const digestFile = join(webBuild, '.digest');

// Windows refuses to move or delete what a virus scanner or a server is just reading.
const remove = (folder) => rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
async function move(folder, to) {
  try {
    renameSync(folder, to);
  } catch {
    await cp(folder, to, { recursive: true });
  }
}

function isRunning(pid) {
  try {
    return process.kill(pid, 0);
  } catch (error) {
    return error.code === 'EPERM';
  }
}

/** Builds are made in folders named after their process. One that was stopped has left its folder. */
function removeStopped() {
  if (!existsSync(inRoot('dist'))) return;
  for (const name of readdirSync(inRoot('dist'))) {
    const pid = /^web\.(\d+)$/.exec(name)?.[1];
    if (pid && !isRunning(Number(pid))) remove(inRoot('dist', name));
  }
}

/** Builds the browser app unless the build at hand was made from the same sources. */
export async function ensureBuilt() {
  removeStopped();
  const digest = digestOfSources();
  if (existsSync(digestFile) && readFileSync(digestFile, 'utf8') === digest) return;
  console.log('Building the browser app…');
  // Built aside and moved into place, so that a server at work never serves half a build.
  const fresh = `${webBuild}.${process.pid}`;
  try {
    // Few files change between two builds: starting many workers for them takes longer than it saves.
    const workers = existsSync(digestFile) ? ['--max-workers', '2'] : [];
    const args = ['export', '-p', 'web', '--output-dir', fresh, ...workers];
    const { code, output } = await runTool('expo/bin/cli', args);
    if (code !== 0) throw new Stop(`${output}\nThe browser app could not be built: see above.`);
    addServiceWorker(fresh);
    compressFiles(fresh);
    keepReplacedFiles(webBuild, fresh);
    mkdirSync(inRoot('dist'), { recursive: true });
    remove(webBuild);
    await move(fresh, webBuild);
    // Last, so that a build whose copying was cut short is made again.
    writeFileSync(digestFile, digest);
  } finally {
    remove(fresh);
  }
}
