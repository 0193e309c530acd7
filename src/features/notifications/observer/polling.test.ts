/*
 * Runs the polling against a fake server and a fake clock. Tests change `items` and `version` to
 * create news, let seconds pass, and look at what was told or asked. A changed list needs a
 * changed version too, since an unchanged one ends the poll before the list is read.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getReminderBadge, markServerRead } from '@/data/badges';
import { device } from '@/platform/device.node';
import { createNotificationPolling } from './polling';

type Item = { _id: string; type?: string };

let items: Item[];
let version: string | undefined;
let asked: string[];

beforeEach(() => {
  vi.useFakeTimers();
  items = [{ _id: '1' }];
  version = 'v1';
  asked = [];
  // Respects the requested limit, so a test can notice when too few items are asked for.
  device.fetch = async (url) => {
    const isState = url.endsWith('/state');
    asked.push(isState ? 'state' : 'list');
    const newest = items.slice(0, Number(new URL(url).searchParams.get('limit')));
    return Response.json(isState ? { version } : { items: newest, unreadCount: items.length });
  };
});
afterEach(() => vi.useRealTimers());

/**
 * The async variant also lets promises settle between timers, so even `pass(0)` carries a request
 * through.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

test('the first answer is the baseline; what comes later is told once', async () => {
  const told: string[][] = [];
  const polling = createNotificationPolling();
  const { stop } = polling.start((news) => told.push(news.map(({ _id }) => _id)));
  await pass(1);
  expect(told).toEqual([]);
  items = [{ _id: '3' }, { _id: '2' }, ...items];
  version = 'v2';
  // The first wait is 8 seconds, so this reaches the second poll. The following minute has more
  // polls, but the version is the same and nothing is told again.
  await pass(8);
  await pass(60);
  expect(told).toEqual([['3', '2']]);
  stop();

  // Without this, the next list would hold no known id and count as news from top to bottom.
  polling.forget();
  items = [{ _id: 'of somebody else' }];
  version = 'v3';
  const next = polling.start((news) => told.push(news.map(({ _id }) => _id)));
  await pass(1);
  expect(told).toHaveLength(1);
  next.stop();
});

test('an empty list is a baseline; what two polls find at once is told once', async () => {
  items = [];
  const told: string[] = [];
  const { stop, hurry } = createNotificationPolling().start((news) =>
    told.push(...news.map(({ _id }) => _id)),
  );
  await pass(1);
  items = [{ _id: '1' }];
  version = 'v2';
  // Both polls are under way before either has an answer. The first to finish adds the id to the
  // known ones, so the second finds nothing new.
  hurry();
  hurry();
  await pass(1);
  expect(told).toEqual(['1']);
  stop();
});

test('an unread reminder still counts when many messages came after it', async () => {
  // The reminder is in 21st place, so a limit of 20 would miss it.
  const messages = Array.from({ length: 20 }, (_, i) => ({ _id: `message ${i}` }));
  items = [...messages, { _id: 'reminder', type: 'reminder' }];
  const { stop } = createNotificationPolling().start(() => {});
  await pass(1);
  expect(getReminderBadge()).toBe(1);
  stop();
});

test('it asks at once when something was read here', async () => {
  const { stop } = createNotificationPolling().start(() => {});
  await pass(1);
  asked = [];
  // Only a second has passed, so the regular timer can't be the one that asks.
  void markServerRead(() => true);
  await pass(1);
  expect(asked).toContain('state');
  stop();
});

test('without news it asks ever more seldom, for the small state alone', async () => {
  const { stop, hurry } = createNotificationPolling().start(() => {});
  await pass(1);
  expect(asked).toEqual(['state', 'list']);
  // It asks again after 8, 12, 18 and 27 seconds.
  await pass(65);
  // 8 + 12 + 18 + 27 is 65 seconds; the next wait would be 40.5.
  expect(asked.slice(2)).toEqual(['state', 'state', 'state', 'state']);
  hurry();
  await pass(0);
  expect(asked).toHaveLength(7);
  device.setAppState('background');
  // Far longer than the longest wait of 60 seconds, so a timer still running would show.
  await pass(300);
  expect(asked).toHaveLength(7);
  // Coming back asks at once, without waiting for a timer.
  device.setAppState('active');
  await pass(0);
  expect(asked).toHaveLength(8);
  stop();
});
