import { expect, test, vi } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';
import { reopened } from './writing';

const ADA = 'ada@example.org';

/** The screen of one project, as it is when it is opened now. */
async function openScreen() {
  const { closeCreated, createScreenState } = await import('./screen-state');
  const { closeCreateRow, openCreateRow } = await import('./create-openings');
  const { prepareUnsent, createUnsent } = await import('@/data/unsent');
  prepareUnsent();
  await createUnsent('any')().ready;
  const screen = createScreenState('menu', false);
  return {
    screen,
    open: () => openCreateRow(screen),
    close: closeCreateRow,
    read: (title: string, parentId = '') => closeCreated(screen, [{ _id: 'new', title, parentId }]),
    row: () => screen.get().openRow,
  };
}
const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();

test.each([
  ['typed', false],
  ['saved', true],
])(
  'a name that was being %s when the app was ended stands in its row again, until it is given up',
  async (_, isBeingSaved) => {
    const phone = await startPhone({ people: [{ email: ADA }] });
    await phone.signIn(ADA);
    const before = await openScreen();
    before.open();
    Object.assign(before.row()!, { text: 'Jam', isBeingSaved });
    before.screen.keepTyped();
    await vi.waitFor(() => expect(stored()).toContain('Jam'));
    await phone.restart();

    const after = await openScreen();
    expect(after.row()?.text).toBe('Jam');
    after.close(after.screen, after.row()!);
    after.open();
    expect(after.row()?.text).toBe('');
    await vi.waitFor(() => expect(stored()).toBe(''));
  },
);

test('a row whose save the end of the app has cut off closes once its task is read', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const before = await openScreen();
  before.open();
  Object.assign(before.row()!, { text: 'Jam', isBeingSaved: true });
  before.screen.keepTyped();
  await vi.waitFor(() => expect(stored()).toContain('Jam'));
  await phone.restart();

  const after = await openScreen();
  after.read('Bread');
  after.read('Jam', 'another task');
  expect(after.row()?.text).toBe('Jam');
  after.read('Jam');
  expect(after.row()).toBeNull();
  await vi.waitFor(() => expect(stored()).toBe(''));
});

test('of what an earlier version has stored, the same row opens', () => {
  const waiting = { key: 1, text: 'Cut onions', task: { _id: 'soup' }, depth: 0 };
  const saving = { key: 2, text: 'Bread', isBeingSaved: true };
  const left = { subtaskCreateTarget: { ...waiting }, createOpenings: [waiting, saving] };
  expect(reopened(left).openRow).toBe(waiting);
});

test('a save that ends on a screen that was left keeps what is typed on the next one', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const left = await openScreen();
  left.open();
  const saving = Object.assign(left.row()!, { text: 'Jam', isBeingSaved: true });
  left.screen.keepTyped();
  const next = await openScreen();
  next.open();
  next.row()!.text = 'Bread';
  next.screen.keepTyped();
  left.close(left.screen, saving);
  left.screen.keepTyped();
  const last = await openScreen();
  last.open();
  expect(last.row()?.text).toBe('Bread');
});

test('tabs leave each other what is half-typed, and bring back nothing that was sent', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const openTab = async () => {
    vi.resetModules();
    return openScreen();
  };
  /** The browser shows another tab. */
  const change = async () => {
    device.setAppState('background');
    device.setAppState('active');
    await new Promise(setImmediate);
  };
  const type = async (tab: Awaited<ReturnType<typeof openScreen>>, text: string) => {
    await change();
    tab.open();
    tab.row()!.text = text;
    tab.screen.keepTyped();
    await vi.waitFor(() => expect(stored()).toContain(text));
  };
  const send = async (tab: Awaited<ReturnType<typeof openScreen>>, text: string) => {
    await change();
    tab.close(tab.screen, tab.row()!);
    await vi.waitFor(() => expect(stored()).not.toContain(text));
  };
  const one = await openTab();
  const other = await openTab();
  await type(one, 'Bread');
  await type(other, 'Jam');
  expect(stored()).toContain('Bread');
  await send(one, 'Bread');
  const third = await openTab();
  expect(third.row()?.text).toBe('Jam');
  await type(one, 'Soup');
  await send(other, 'Jam');
  // It still shows there, but is no longer kept for the next start.
  await change();
  third.screen.keepTyped();

  await phone.restart();
  const next = await openScreen();
  expect(next.row()?.text).toBe('Soup');
  expect(stored()).not.toContain('Jam');
});
