import type { History, Step } from './step.ts';

type Fails = (history: History) => Promise<boolean>;

/** Leaves out what isn't needed for the failure, as long as something can be left out. */
export async function shrink(history: History, fails: Fails): Promise<History> {
  let shortest = history;
  const tryWith = async (steps: Step[]): Promise<boolean> => {
    const shorter = { ...history, steps };
    if (!(await fails(shorter))) return false;
    shortest = shorter;
    return true;
  };
  for (let size = Math.ceil(history.steps.length / 2), isOver = false; !isOver; size = Math.ceil(size / 2)) {
    let hasShrunk = false;
    for (let end = shortest.steps.length; end > 0; end -= size) {
      const start = Math.max(0, end - size);
      if (await tryWith(without(shortest.steps, start, end))) hasShrunk = true;
    }
    isOver = size === 1 && !hasShrunk;
  }
  for (const { number } of shortest.steps) {
    for (const wait of [0, 1, 100, 5000]) {
      const step = shortest.steps.find((row) => row.number === number)!;
      const steps = shortest.steps.map((row) => (row === step ? { ...row, wait } : row));
      if (wait < step.wait && (await tryWith(steps))) break;
    }
  }
  return shortest;
}

/** Leaves out some steps, but not their time: the next step waits longer instead. */
function without(steps: Step[], start: number, end: number): Step[] {
  const time = steps.slice(start, end).reduce((sum, { wait }) => sum + wait, 0);
  const [next, ...rest] = steps.slice(end);
  return [...steps.slice(0, start), ...(next ? [{ ...next, wait: next.wait + time }] : []), ...rest];
}
