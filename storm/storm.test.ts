/*
 * Plays generated histories, a list of known ones and some with a harm built in, and checks which
 * problems each play returns.
 */
import { expect, test } from 'vitest';
import { FAULTS } from './faults.ts';
import { found } from './found.ts';
import { generate } from './history/generate.ts';
import { play } from './play.ts';

const BUDGET_MS = 4000;

test('histories end well', async () => {
  // Time limits the number of seeds, which count up from 1 in every run.
  const end = Date.now() + BUDGET_MS;
  for (let seed = 1; Date.now() < end; seed += 1) {
    expect(await play(generate(seed)), `npm run storm -- --seed=${seed}`).toEqual([]);
  }
});

test.each(found)('it stays mended that $name', async ({ history }) => {
  expect(await play(history)).toEqual([]);
});

test('a history repeats itself to the letter', async () => {
  const tellOf = async () => {
    const lines: string[] = [];
    await play(generate(4), { trace: (line) => lines.push(line) });
    return lines;
  };
  const lines = await tellOf();
  // Two empty traces would be equal too, so there must be something to compare.
  expect(lines.length).toBeGreaterThan(50);
  expect(await tellOf()).toEqual(lines);
});

test.each(FAULTS)('the storm notices when $name', async ({ harm, history, isFoundAs }) => {
  // The history has to pass without the harm, so that the problem found below comes from the harm.
  expect(await play(history)).toEqual([]);
  const problems = await play(history, { harm });
  expect(problems.map(({ kind }) => kind)).toContain(isFoundAs);
});
