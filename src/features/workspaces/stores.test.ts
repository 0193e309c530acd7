import { beforeEach, describe, expect, test, vi } from 'vitest';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

let phone: Phone;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: BOB }],
    workspaces: [
      { name: 'Acme', members: { [ADA]: 'owner' }, invites: { [BOB]: 'member' } },
      { name: 'Mill', members: { [BOB]: 'owner' }, invites: { [ADA]: 'guest' } },
    ],
  });
  workspaceId = phone.server.ids.workspaces.Acme!;
  await phone.signIn(ADA);
});

const asked = async (path: string) =>
  (await phone.server.control.requests()).requests.filter((request) => request.path === path).length;

describe('the settings of a workspace', () => {
  const open = async () => (await import('./settings/settings-store')).createSettings(workspaceId);

  test('open with a copy of the last minutes, and ask the server when pulled', async () => {
    const overview = `/api/workspaces/${workspaceId}/overview`;
    await (await open()).loadSettings();
    const store = await open();
    phone.goOffline();
    await store.loadSettings();
    expect(store.get()).toMatchObject({
      settings: { detail: { workspace: { name: 'Acme' } } },
      isLoading: false,
      error: null,
    });
    expect(await asked(overview)).toBe(1);
    await phone.goOnline();
    await phone.app.api.updateWorkspace(workspaceId, { name: 'Acme Labs' });
    await store.loadSettings({ refresh: true });
    expect(store.get().settings?.detail?.workspace?.name).toBe('Acme Labs');
  });

  test('are asked for in spite of a fresh copy after news of the workspace, once, and at once where they are open', async () => {
    const overview = `/api/workspaces/${workspaceId}/overview`;
    const { outdateSettings } = await import('./settings/settings-store');
    await (await open()).loadSettings();
    outdateSettings(workspaceId);
    phone.goOffline();
    await (await open()).loadSettings();
    await phone.goOnline();
    const store = await open();
    await store.loadSettings();
    await (await open()).loadSettings();
    expect(await asked(overview)).toBe(2);
    store.open();
    outdateSettings(workspaceId);
    await vi.waitFor(async () => expect(await asked(overview)).toBe(3));
  });

  test('show a change although its page was left, or the app ended, before they were read again', async () => {
    const nameAfter = async (store: Awaited<ReturnType<typeof open>>) => {
      await store.loadSettings();
      return store.get().settings?.detail?.workspace?.name;
    };
    const left = await open();
    const leave = left.open();
    await vi.waitFor(() => expect(left.get().settings).not.toBeNull());
    await phone.app.api.updateWorkspace(workspaceId, { name: 'Acme Labs' });
    const late = left.loadSettings({ refresh: true });
    leave();
    await late;
    expect(await nameAfter(await open())).toBe('Acme Labs');

    await phone.app.api.updateWorkspace(workspaceId, { name: 'Acme Works' });
    phone.goOffline();
    await left.loadSettings({ refresh: true });
    await left.loadSettings();
    expect(left.get()).toMatchObject({ error: expect.any(Error), missed: null });
    await phone.goOnline();
    await phone.restart();
    expect(await nameAfter(await open())).toBe('Acme Works');
  });

  test('open without a connection after a restart, with a copy of the last minutes but no older one', async () => {
    await (await open()).loadSettings();
    phone.goOffline();
    await phone.restart();
    const store = await open();
    await store.loadSettings();
    expect(store.get()).toMatchObject({
      settings: { members: [{}] },
      error: null,
      missed: expect.any(Error),
    });
    vi.setSystemTime(Date.now() + 300_000);
    await store.loadSettings();
    vi.useRealTimers();
    expect(store.get()).toMatchObject({ error: expect.any(Error), missed: null });
  });

  test('open on a device that keeps nothing', async () => {
    device.refusesWrite = () => true;
    const store = await open();
    await store.loadSettings();
    device.refusesWrite = () => false;
    expect([store.get().settings?.members.length, store.get().error]).toEqual([1, null]);
  });

  test('take no answer that comes after a newer load', async () => {
    const store = await open();
    const leave = store.open();
    const late = store.loadSettings({ refresh: true });
    leave();
    await late;
    expect(store.get()).toMatchObject({ settings: null, isRefreshing: true });
  });
});

test('invitations that could not be read stay, with the reason', async () => {
  const { createInvitations } = await import('./invitations/invitations-store');
  const { tabsOf } = await import('./invitations/rules/tabs');
  const store = createInvitations();
  const counts = () => tabsOf(store.get().held).counts;
  await store.load();
  expect(counts()).toEqual({ received: 1, sent: 1, accepted: 0 });
  const trouble = { status: 503, message: 'Closed for lunch.' };
  await phone.server.control.trouble({ path: '/api/me/invitations-overview', ...trouble });
  await store.load({ refresh: true });
  expect([counts(), store.get().error]).toEqual([{ received: 1, sent: 1, accepted: 0 }, null]);
  expect(store.get().partError).toMatchObject({ message: 'Closed for lunch.' });
  await phone.server.control.trouble({ path: '/api/me/workspace-invitations', ...trouble });
  // Nobody has asked for this: their list doesn't vanish.
  await store.load({ isQuiet: true });
  expect(store.get()).toMatchObject({ error: null, partError: { message: 'Closed for lunch.' } });
  await store.load({ refresh: true });
  expect(store.get()).toMatchObject({ error: { message: 'Closed for lunch.' }, isRefreshing: false });
});
