import { beforeEach, expect, test } from 'vitest';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';
import type { ReviewStore } from './review-store';

const ANNA = 'anna@example.org';
let phone: Phone;
let store: ReviewStore;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ANNA }], projects: [{ name: 'Move', owner: ANNA }] });
  await phone.signIn(ANNA);
  const { createReviewStore } = await import('./review-store');
  store = createReviewStore(phone.server.ids.projects.Move!);
  await store.loadReview();
});

const hours = () => store.copy.get()?.project.reviewReminderHours;

/** Holds back the answers to reads until the returned function is called. They may be out of date by then. */
function holdReads(): () => void {
  const { fetch } = device;
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  device.fetch = async (url, init) => {
    const answer = await fetch(url, init);
    if (!init?.method || init.method === 'GET') await held;
    return answer;
  };
  return release;
}

test('a setting that was just saved is not undone by an older answer', async () => {
  const release = holdReads();
  const reading = store.loadReview();
  await store.saveSettings({ reviewReminderHours: 72 });
  expect(hours()).toBe(72);
  release();
  await reading;
  expect(hours()).toBe(72);
  expect(store.reading.get().isLoading).toBe(false);
});

test('when the newest choice fails, the last saved one shows', async () => {
  const { control } = phone.server;
  const refuse = () =>
    control.trouble({ method: 'PATCH', path: '/api/projects/*/review', times: 1, status: 500 });
  await refuse();
  const failed = store.saveSettings({ reviewReminderHours: 24 }).catch(() => 'failed');
  const saved = store.saveSettings({ reviewReminderHours: 168 });
  expect(hours()).toBe(168);
  expect(await failed).toBe('failed');
  await saved;
  expect(hours()).toBe(168);

  await refuse();
  await expect(store.saveSettings({ reviewReminderHours: 0 })).rejects.toThrow();
  expect(hours()).toBe(168);
});

test('a load that fails keeps what was there, and the next one clears it', async () => {
  await phone.server.control.trouble({ path: '/api/projects/*/review', times: 1, status: 500 });
  await store.loadReview();
  expect(store.reading.get().error).toMatchObject({ status: 500 });
  expect(store.copy.get()?.project.name).toBe('Move');
  await store.loadReview();
  expect(store.reading.get().error).toBeNull();
});
