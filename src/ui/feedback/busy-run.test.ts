/*
 * Runs the busy control on a fake clock and records each draw with its time, so the delay before
 * the overlay and its shortest stay are checked to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { wait } from '@/platform/clock';
import { createBusyControl } from './busy-run';

let changes: [time: number, type: string | null][] = [];
/**
 * Gives `run` its type; `beforeEach` puts a new control in its place for each test.
 */
let { run } = createBusyControl(() => undefined);

beforeEach(() => {
  // Starting at 0 makes each recorded time the milliseconds since the test began.
  vi.useFakeTimers({ now: 0 });
  changes = [];
  run = createBusyControl((request) => changes.push([Date.now(), request?.type ?? null])).run;
});
afterEach(() => vi.useRealTimers());

// Work of 1000 ms hides the overlay at 1001: a timer without a delay takes one millisecond.
test.each([
  [100, []],
  [
    200,
    [
      [150, 'delete'],
      [600, null],
    ],
  ],
  [
    1000,
    [
      [150, 'delete'],
      [1001, null],
    ],
  ],
])('work of %i ms', async (duration, expected) => {
  run('delete', () => wait(duration));
  await vi.advanceTimersByTimeAsync(3000);
  expect(changes).toEqual(expected);
});

// The second run restarts the delay, hence 100 + 150 = 250. It ends at 400, but the first still
// counts as running until 1000.
test('runs that overlap show the newest and stay until the last has ended', async () => {
  run('delete', () => wait(1000));
  await vi.advanceTimersByTimeAsync(100);
  run('archive', () => wait(300));
  await vi.advanceTimersByTimeAsync(3000);
  expect(changes).toEqual([
    [250, 'archive'],
    [1001, null],
  ]);
});

// The first run ends at 200, so hiding is due at 150 + 450 = 600. The second cancels that at 300
// and redraws at once, without a new delay.
test('a run that starts while the overlay waits to go keeps it up', async () => {
  run('delete', () => wait(200));
  await vi.advanceTimersByTimeAsync(300);
  run('create', () => wait(500));
  await vi.advanceTimersByTimeAsync(3000);
  expect(changes).toEqual([
    [150, 'delete'],
    [300, 'create'],
    [801, null],
  ]);
});

test('result and failure reach the caller, and a failure takes the overlay down', async () => {
  const failure = new Error('no');
  await expect(run('save', () => 7)).resolves.toBe(7);
  const failed = run('save', async () => {
    await wait(700);
    throw failure;
  });
  // Attached before the clock moves, or the rejection at 700 would be reported as unhandled.
  const outcome = expect(failed).rejects.toBe(failure);
  await vi.advanceTimersByTimeAsync(701);
  await outcome;
  expect(changes.at(-1)).toEqual([701, null]);
});
