/*
 * Runs resource pins and project list preferences against one simulated device, with each launch
 * standing for a new start of the app. The cases cover changes that overlap, users who alternate,
 * broken stored values and a storage that fails for a while.
 */
import { expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';

async function launch() {
  vi.resetModules();
  return {
    ...(await import('./resource-pins')),
    ...(await import('./project-list-preferences')),
    ...(await import('../session')),
  };
}

test('Pins made in quick succession are both kept, for each user on their own', async () => {
  const app = await launch();
  await app.saveAuth('token', { _id: 'Ada', email: ' INFO@example.org ' });
  // Both changes start at once. The store runs them in turn, so the second builds on the first;
  // otherwise each would start from no pins and the later write would drop the other's.
  await Promise.all([app.saveResourcePin('note', 'n1'), app.saveResourcePin('checklist', 'c1')]);
  await app.saveResourcePin('project', 'p1');
  await app.saveProjectPreferences({ pinnedId: 'p1', manualOrder: ['project-p2'] });

  const next = await launch();
  await next.saveAuth('token', { _id: 'bo', email: 'bo@example.org' });
  expect(await next.getResourcePins()).toEqual({ note: null, checklist: null });
  expect(await next.getProjectPreferences()).toEqual({ pinnedId: null, manualOrder: [] });
  await next.saveAuth('token', { _id: 'Ada', email: 'info@example.org' });
  expect(await next.getResourcePins()).toEqual({ note: 'n1', checklist: 'c1' });
  expect([...device.keyValues.keys()]).toEqual([
    'vemra:resource-pins:v1:ada',
    'vemra:project-list-preferences:v2:%C4%B1nfo%40example.org',
  ]);
});

test('What can not be read counts as nothing', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  device.keyValues.set('vemra:resource-pins:v1:cem', '{');
  // This is valid JSON of the wrong shape, so the number is replaced by an empty list without a
  // warning.
  device.keyValues.set('vemra:project-list-preferences:v2:cem%40example.org', '{"manualOrder":1}');
  const app = await launch();
  await app.saveAuth('token', { _id: 'cem', email: 'cem@example.org' });
  expect(await app.getResourcePins()).toEqual({ note: null, checklist: null });
  expect(await app.getProjectPreferences()).toEqual({ pinnedId: null, manualOrder: [] });
  expect(warn).toHaveBeenCalledOnce();
});

test('A pin made while the device could not be read joins those that are stored', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const before = await launch();
  await before.saveAuth('token', { _id: 'dee', email: 'dee@example.org' });
  await before.saveResourcePin('note', 'n1');

  const app = await launch();
  await app.saveAuth('token', { _id: 'dee', email: 'dee@example.org' });
  const failing = vi.spyOn(device.keyValues, 'get').mockImplementation(() => {
    throw new Error('disk I/O error');
  });
  // The stored pins are unknown now, so the change is held in memory and not written, which would
  // overwrite n1.
  await app.saveResourcePin('checklist', 'c1');
  expect(await app.getResourcePins()).toEqual({ note: null, checklist: 'c1' });
  failing.mockRestore();
  // This load reads again, applies the held change to the stored n1 and writes the merged pins
  // back.
  expect(await app.getResourcePins()).toEqual({ note: 'n1', checklist: 'c1' });
  expect(device.keyValues.get('vemra:resource-pins:v1:dee')).toBe('{"note":"n1","checklist":"c1"}');
});
