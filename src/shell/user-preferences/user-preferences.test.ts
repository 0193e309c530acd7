import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { AuthUser } from '@/data/records';
import { device } from '@/platform/device.node';

const ada = { _id: 'u1', email: ' Ada@Example.org ' };
const bora = { _id: 'u2', email: 'bora@example.org' };

async function startApp() {
  vi.resetModules();
  const { saveAuth } = await import('@/data/session');
  return {
    signIn: (user: AuthUser) => saveAuth('token', user),
    ...(await import('../start-page/start-page-store')),
    ...(await import('../start-page/start-route')),
    ...(await import('../bottom-bar/bottom-bar-store')),
  };
}

beforeEach(() => device.erase());

describe('the start page', () => {
  const key = '@vemra/start-page:ada@example.org';

  it('is home until one is chosen, and each user has their own', async () => {
    const app = await startApp();
    await app.signIn(ada);
    expect(await app.loadStartPage()).toBeNull();
    expect(await app.getStartRoute()).toBe('/home');
    await app.setStartPage('allNotes');
    expect(device.keyValues.get(key)).toBe('allNotes');
    expect(await app.getStartRoute()).toMatchObject({ pathname: '/projects', params: { view: 'all' } });
    await app.signIn(bora);
    expect(await app.loadStartPage()).toBeNull();
  });

  it('follows a choice that was kept under the id', async () => {
    device.keyValues.set('@vemra/start-page:u1', 'allNotes');
    const app = await startApp();
    await app.signIn(ada);
    expect(await app.loadStartPage()).toBe('allNotes');
    expect(device.keyValues.get(key)).toBe('allNotes');
  });

  it('keeps a choice made before the stored one was read, under the right user', async () => {
    device.keyValues.set(key, 'home');
    const app = await startApp();
    await app.signIn(bora);
    await app.loadStartPage();
    await app.signIn(ada);
    const choice = app.setStartPage('allNotes');
    await Promise.all([app.loadStartPage(), choice, app.loadStartPage()]);
    expect(await app.loadStartPage()).toBe('allNotes');
    expect(device.keyValues.get(key)).toBe('allNotes');
    expect(device.keyValues.has('@vemra/start-page:bora@example.org')).toBe(false);
  });
});

describe('the bottom bars', () => {
  const key = '@vemra/bottom-bar:v1:ada@example.org';

  it.each([
    ['repeats', { home: ['trash', 'trash', 'notes'] }, { home: ['trash', 'notes'] }],
    [
      'too many',
      { allNotes: ['home', 'search', 'notes', 'trash', 'archive', 'messages'] },
      { allNotes: ['home', 'search', 'notes', 'trash', 'archive'] },
    ],
    ["pages of the other bar, and what isn't a page", { home: ['home', 7], allNotes: 'notes' }, {}],
    ['nothing at all', null, {}],
  ])('cleans stored lists of %s', async (_, stored, expected) => {
    device.keyValues.set(key, JSON.stringify(stored));
    const app = await startApp();
    await app.signIn(ada);
    expect(await app.loadBottomBarPreferences()).toEqual(expected);
  });

  it('shows the defaults for a text that is no JSON', async () => {
    device.keyValues.set(key, '{');
    const app = await startApp();
    await app.signIn(ada);
    expect(await app.loadBottomBarPreferences()).toEqual({});
  });

  it('changes one bar and leaves the other as it was stored', async () => {
    device.keyValues.set(key, JSON.stringify({ allNotes: ['notes'] }));
    const app = await startApp();
    await app.signIn(ada);
    await app.setBottomBarItems('home', ['calendar']);
    await app.setBottomBarItems('home', []);
    expect(JSON.parse(device.keyValues.get(key)!)).toEqual({ allNotes: ['notes'], home: ['calendar'] });
    await app.resetBottomBarItems('home');
    expect(JSON.parse(device.keyValues.get(key)!)).toEqual({ allNotes: ['notes'] });
  });
});
