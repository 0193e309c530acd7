/*
 * Plays whole launches of the app against the test versions of alarms, notifications and device,
 * and checks which routes the tap watcher opens. `start` is one launch: it watches, waits,
 * presses, waits again and stops. What was opened before must be remembered from one launch to the
 * next, so the device is erased before each test, not between launches.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isOldLink } from '@/data/first-opening';
import { testAlarms } from '@/platform/alerts/alarms.node';
import { testNotifications } from '@/platform/alerts/notifications.node';
import { device } from '@/platform/device.node';
import { watchTappedNotifications } from './tapped-notifications';

vi.mock('./workspace-news', () => ({ takeInWorkspaceNews: () => {} }));

const evening = Date.parse('2026-06-04T19:00:00.000Z');
const morning = evening + 12 * 60 * 60 * 1000;

beforeEach(() => {
  vi.useFakeTimers({ now: evening });
  device.erase();
});
afterEach(() => {
  vi.useRealTimers();
  testNotifications.lastTapped = null;
  testAlarms.initial = null;
});

const alarm = (name: string) => ({
  id: `reminder-alarm:${name}`,
  title: '',
  body: '',
  data: { url: `/reminders/${name}`, triggerAt: String(morning) },
});
/**
 * Pushes share the id "news", so only `at` tells them apart: the watcher remembers "news:1" and
 * "news:2".
 */
const push = (reminderId: string, at: number) => ({
  id: 'news',
  title: '',
  body: '',
  data: { reminderId },
  at,
});

/** What a start of the app opens, with what is pressed while it runs. */
async function start(live: () => void = () => {}) {
  const opened: string[] = [];
  const stop = watchTappedNotifications((route) => opened.push(route));
  // The watcher adds its listeners only after loading the modules. A press before that would reach
  // nobody.
  await vi.advanceTimersByTimeAsync(10);
  live();
  // Opening waits for the check whether this tap is new, so the list would be read too early
  // without this.
  await vi.advanceTimersByTimeAsync(10);
  stop();
  return opened;
}
const press = (name: string) => () => {
  for (const listener of testAlarms.pressListeners) listener(alarm(name));
};

test('what was tapped opens once, though the phone reports it at later starts too', async () => {
  vi.setSystemTime(morning);
  testAlarms.initial = alarm('flour');
  testNotifications.lastTapped = push('menu', 1);
  // The flour alarm is both the initial one and pressed live, yet opens once. Sorted because
  // alarms and pushes start side by side.
  expect((await start(press('flour'))).sort()).toEqual(['/reminders/flour', '/reminders/menu']);
  testAlarms.initial = alarm('oven');
  testNotifications.lastTapped = push('prices', 2);
  expect((await start()).sort()).toEqual(['/reminders/oven', '/reminders/prices']);
  testAlarms.initial = alarm('flour');
  testNotifications.lastTapped = push('menu', 1);
  expect(await start()).toEqual([]);
});

test('the link of a pressed alarm is old at the next start, but not the next press', async () => {
  const link = 'tenvolis://reminders/1?opened=1';
  expect([await isOldLink(link), await isOldLink(link)]).toEqual([false, true]);
  expect(await isOldLink('tenvolis://reminders/1?opened=2')).toBe(false);
});

// In the evening the alarm is remembered as "coming" and at its `triggerAt` as "rung", which makes
// two separate openings.
test('an alarm that was opened before it rang opens again once it has rung', async () => {
  expect(await start(press('flour'))).toEqual(['/reminders/flour']);
  vi.setSystemTime(morning);
  expect(await start(press('flour'))).toEqual(['/reminders/flour']);
});
