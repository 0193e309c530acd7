import { rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import { resolve } from '../vitest.config.ts';

// Pictures and logs of earlier failures would only mislead.
rmSync(fileURLToPath(new URL('.out', import.meta.url)), { recursive: true, force: true });

/** What takes longest begins first, or all would wait for it at the end. Vitest goes by the size of the files. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const isLong = ({ moduleId }: TestSpecification) => /every-route|put-away/.test(moduleId);
    const sorted = await super.sort(files);
    return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))];
  }
}

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  resolve,
  test: {
    // Benchmarks use the same phone and server: the shortest of them is played once, so that a change here breaks none.
    include: ['scenes/**/*.scene.ts', 'bench/start-up.bench.ts'],
    env: { BENCH_ONCE: '1' },
    // Each worker plays many files, with one browser of its own. It mostly waits, so there is one for each core.
    maxWorkers: availableParallelism(),
    isolate: false,
    sequence: { sequencer: LongestFirst },
    expect: { poll: { timeout: 30_000 } },
    testTimeout: 240_000,
    hookTimeout: 60_000,
  },
});
