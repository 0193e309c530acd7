import { expect, test, vi } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const ADA = 'ada@example.org';

async function openScreen() {
  const { createScreenState } = await import('./screen-state');
  const { closeCreateRow, openCreateRow } = await import('./create-openings');
  const { prepareUnsent, createUnsent } = await import('@/data/unsent');
  prepareUnsent();
  await createUnsent('any')().ready;
  const screen = createScreenState('menu', false);
  return {
    screen,
    open: () => openCreateRow(screen),
    close: closeCreateRow,
    row: () => screen.get().rootCreateOpen,
  };
}
const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();

test('a name that was being typed when the app was ended stands in its row again, until it is given up', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const before = await openScreen();
  before.open();
  before.row()!.text = 'Jam';
  before.screen.keepTyped();
  await vi.waitFor(() => expect(stored()).toContain('Jam'));
  await phone.restart();

  const after = await openScreen();
  expect(after.row()?.text).toBe('Jam');
  after.close(after.screen, after.row()!);
  after.open();
  expect(after.row()?.text).toBe('');
  await vi.waitFor(() => expect(stored()).toBe(''));
});
