import { parentPort, workerData } from 'node:worker_threads';
import { generate } from './history/generate.ts';
import { play } from './play.ts';

/** Each worker plays every `stride`-th history, beginning with `first`, and reports how each ended. */
export type Share = { first: number; stride: number };
export type Ending = { seed: number; hasFailed: boolean };

const { first, stride } = workerData as Share;

for (let seed = first; ; seed += stride) {
  const problems = await play(generate(seed));
  parentPort?.postMessage({ seed, hasFailed: problems.length > 0 } satisfies Ending);
}
