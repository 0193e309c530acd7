import { expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { startPhone } from './testing/phone';

const ADA = 'ada@example.org';

test('the last letters before the app is left are there when it was ended meanwhile', async () => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const open = async () => {
    const { createUnsent } = await import('./unsent');
    const unsent = createUnsent<string>('note')();
    await unsent.ready;
    return unsent;
  };
  const before = await open();
  vi.useFakeTimers();
  before.set('soup', 'Salt');
  device.setAppState('background');
  await vi.advanceTimersByTimeAsync(0);
  vi.useRealTimers();
  await phone.restart();
  expect((await open()).get('soup')).toBe('Salt');
});
