import { test } from 'vitest';

type Work = () => unknown;

interface Pair {
  /** Runs before each round, and isn't timed. */
  prepare?: Work;
  /** What is measured. */
  work: Work;
  /** Something simple to compare with, since figures from different machines or days can't be compared. */
  baseline: Work;
  baselineName: string;
  rounds?: number;
  warmUps?: number;
}

export const median = (times: number[]) =>
  times.sort((a, b) => a - b)[Math.floor(times.length / 2)] as number;

async function timeOf(work: Work) {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** Prints the median time of the work beside that of its baseline. The two are measured alternately. */
export function measure(
  name: string,
  { prepare, work, baseline, baselineName, rounds = 15, warmUps = 3 }: Pair,
) {
  test(name, async () => {
    const times = { work: [] as number[], baseline: [] as number[] };
    // The first rounds only warm up. Among the scenes, one round shows that the benchmark still works.
    const [first, end] = process.env.BENCH_ONCE ? [0, 1] : [-warmUps, rounds];
    for (let round = first; round < end; round += 1) {
      await prepare?.();
      const [its, other] = [await timeOf(work), await timeOf(baseline)];
      if (round < 0) continue;
      times.work.push(its);
      times.baseline.push(other);
    }
    const [its, other] = [median(times.work), median(times.baseline)];
    console.log(
      `${name}: ${its.toFixed(1)} ms; ${baselineName}: ${other.toFixed(1)} ms; ${(its / other).toFixed(1)} times`,
    );
  });
}
