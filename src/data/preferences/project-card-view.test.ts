/*
 * Checks that a card view is stored per user, survives a relaunch on the same device, and that
 * unknown values are neither saved nor loaded.
 */
import { expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';

async function launch() {
  // Fresh modules start with an empty in-memory record, so the next launch has to read the choice
  // from the device.
  vi.resetModules();
  return { ...(await import('./project-card-view')), ...(await import('../session')) };
}

test('Each user finds their own choice again, and nonsense changes nothing', async () => {
  const app = await launch();
  await app.saveAuth('token', { _id: 'ada' });
  expect(await app.loadProjectCardView()).toBeNull();
  await app.setProjectCardView('summary');
  await app.setProjectCardView('everything' as 'title');
  expect(app.projectCardViewStore.get().value).toBe('summary');

  await app.saveAuth('token', { _id: 'bo' });
  expect(await app.loadProjectCardView()).toBeNull();

  const next = await launch();
  await next.saveAuth('token', { _id: 'ada' });
  expect(await next.loadProjectCardView()).toBe('summary');
  // Written straight to storage, past the check in setProjectCardView, to test the one made when
  // reading.
  device.keyValues.set('@vemra/project-card-view:cem', 'huge');
  await next.saveAuth('token', { _id: 'cem' });
  expect(await next.loadProjectCardView()).toBeNull();
});
