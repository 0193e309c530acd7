import { cpSync, existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { hasHash } from './service-worker/add.mjs';

const keptForMs = 30 * 24 * 3_600_000;
/** Whoever works on the app builds it many times a day, and each build needs some 10 MB. */
const mostBuilds = 20;

/** When each file in the folder was replaced. */
function timesIn(list) {
  try {
    return JSON.parse(readFileSync(list, 'utf8'));
  } catch {
    return {}; // The folder has no list yet, or writing it was cut short.
  }
}

/**
 * A page that stays open over an update still loads its next screens from the build that it came from. So the files
 * of replaced builds stay beside those of the new one for some time.
 */
export function keepReplacedFiles(build, fresh, now = Date.now()) {
  if (!existsSync(build)) return;
  const times = timesIn(join(build, '.replaced'));
  const replaced = readdirSync(build, { recursive: true })
    .filter((file) => hasHash.test(file) && !existsSync(join(fresh, file)))
    .map((file) => ({ file, at: times[file] ?? now }));
  const newestFirst = [...new Set(replaced.map(({ at }) => at))].sort((a, b) => b - a);
  const kept = replaced.filter(({ at }) => now - at < keptForMs && newestFirst.indexOf(at) < mostBuilds);
  for (const { file } of kept) cpSync(join(build, file), join(fresh, file));
  writeFileSync(
    join(fresh, '.replaced'),
    JSON.stringify(Object.fromEntries(kept.map(({ file, at }) => [file, at]))),
  );
}
