import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Polling, startPolling } from './polling';

let asked: number[];
let hasNews: boolean;
let polling: Polling;

const begin = (step = async () => hasNews) => {
  polling = startPolling(() => {
    asked.push(Date.now());
    return step();
  });
};
const waits = () => asked.slice(1).map((time, index) => time - asked[index]!);

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  asked = [];
  hasNews = false;
});
afterEach(() => {
  polling.stop();
  device.setAppState('active');
  vi.useRealTimers();
});

test('An idle chat asks ever more seldom, until there is news', async () => {
  begin();
  await vi.advanceTimersByTimeAsync(4500 + 6750 + 10_125 + 15_000 + 14_999);
  hasNews = true;
  await vi.advanceTimersByTimeAsync(3001);
  expect(waits()).toEqual([4500, 6750, 10_125, 15_000, 15_000, 3000]);
});

test('Nothing is asked in the background, and at once on return', async () => {
  begin();
  await vi.advanceTimersByTimeAsync(0);
  device.setAppState('background');
  polling.wake();
  await vi.advanceTimersByTimeAsync(100_000);
  device.setAppState('active');
  await vi.advanceTimersByTimeAsync(4500);
  expect(asked).toEqual([0, 100_000, 104_500]);
});

test('What wakes it during a slow step has a step of its own, and a single timer remains', async () => {
  begin(() => new Promise((resolve) => setTimeout(() => resolve(false), 1000)));
  await vi.advanceTimersByTimeAsync(500);
  polling.wake();
  polling.wake();
  await vi.advanceTimersByTimeAsync(7000);
  expect(asked).toEqual([0, 1000, 6500]);
});
