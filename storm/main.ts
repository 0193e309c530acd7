/*
 * Plays one chosen history with its full trace, or searches seed after seed on several threads
 * until a history fails. In a search each worker has its own series of seeds, and the workers'
 * messages race against a time limit and a watch for histories that hang. The first failing seed
 * is replayed on the main thread, shrunk for as long as the same kind of problem remains, and
 * printed. A failure sets the exit code to 1.
 */
import { availableParallelism } from 'node:os';
import { parseArgs } from 'node:util';
import { Worker } from 'node:worker_threads';
import { generate } from './history/generate.ts';
import { shrink } from './history/shrink.ts';
import { describe, describeUsers } from './history/step.ts';
import { play } from './play.ts';
import type { Ending, Share } from './worker.ts';

const { values } = parseArgs({
  options: {
    /** Plays one history and prints all that happens. */
    seed: { type: 'string' },
    /** The seed to begin with; by default another one each time. */
    from: { type: 'string' },
    seconds: { type: 'string' },
    workers: { type: 'string' },
  },
});

const STORY_MS = 60_000;

if (values.seed) await tell(Number(values.seed));
else await search(Number(values.from ?? Date.now() % 1_000_000_000));

/** Plays histories on all cores until one fails or the time is up. */
async function search(from: number): Promise<void> {
  // With a stride of 4 and a start at 100, the second worker plays 101, 105, 109 and so on, so no
  // two workers play the same seed.
  const stride = Number(values.workers ?? availableParallelism());
  const start = Date.now();
  let played = 0;
  const report = () =>
    console.log(`${played} histories from seed ${from} on, ${Math.round((Date.now() - start) / 1000)} s`);
  /** The seed that each worker plays, and those of a minute ago. */
  const playing = Array.from({ length: stride }, (_, i) => from + i);
  let before: number[] = [];
  const failed = await new Promise<number | null>((resolve, reject) => {
    const watch = () => {
      report();
      // A worker that ended a history since the last look has a new seed here. At the first look
      // `before` is still empty, so a history can count as stuck from the second look on.
      const stuck = playing.find((seed, i) => seed === before[i]);
      if (stuck !== undefined) reject(new Error(`The history of seed ${stuck} doesn't end.`));
      before = [...playing];
    };
    const timers = [setInterval(watch, STORY_MS)];
    if (values.seconds) timers.push(setTimeout(() => end(null), Number(values.seconds) * 1000));
    const workers = Array.from({ length: stride }, (_, i) => {
      const worker = new Worker(new URL('./worker.ts', import.meta.url), {
        workerData: { first: from + i, stride } satisfies Share,
      });
      worker.on('error', reject);
      worker.on('message', ({ seed, hasFailed }: Ending) => {
        played += 1;
        playing[i] = seed + stride;
        // The first failure to arrive wins, even if another worker is busy with a lower seed that
        // would fail too.
        if (hasFailed) end(seed);
      });
      return worker;
    });
    const end = (seed: number | null) => {
      for (const timer of timers) clearInterval(timer);
      for (const worker of workers) worker.terminate();
      resolve(seed);
    };
  });
  report();
  if (failed !== null) await explain(failed);
}

/** Prints the shortest history that still fails in the same way. */
async function explain(seed: number): Promise<void> {
  // Set before the replay, so that the run counts as failed even if the problem doesn't show
  // again.
  process.exitCode = 1;
  const history = generate(seed);
  const [problem] = await play(history);
  if (!problem)
    return console.log(`Seed ${seed} failed once, but not again: something is left to real chance.`);
  console.log(`\nSeed ${seed} fails (${problem.kind}). Looking for the shortest history that still does…\n`);
  // Any problem of the same kind will do, but another kind won't, or the shrinking could drift
  // away to a different failure.
  const fails = async (shorter: typeof history) =>
    (await play(shorter)).some(({ kind }) => kind === problem.kind);
  const shortest = await shrink(history, fails);
  console.log(describeUsers(shortest));
  for (const step of shortest.steps) console.log(describe(step));
  console.log();
  const problems = await play(shortest, { trace: (line) => console.log(line) });
  console.log();
  for (const { kind, text } of problems) console.log(`${kind}: ${text}`);
}

async function tell(seed: number): Promise<void> {
  const history = generate(seed);
  console.log(describeUsers(history));
  const problems = await play(history, { trace: (line) => console.log(line) });
  for (const { kind, text } of problems) console.log(`${kind}: ${text}`);
  if (problems.length > 0) process.exitCode = 1;
}
