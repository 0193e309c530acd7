import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from './testing/phone';

const ADA = 'ada@example.org';
let phone: Phone;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
});

async function open() {
  const { createUnsent } = await import('./unsent');
  const unsent = createUnsent<string>('note')();
  await unsent.ready;
  return unsent;
}

test('the last letters before the app is left are there when it was ended meanwhile', async () => {
  const before = await open();
  vi.useFakeTimers();
  before.set('soup', 'Salt');
  device.setAppState('background');
  await vi.advanceTimersByTimeAsync(0);
  vi.useRealTimers();
  await phone.restart();
  expect((await open()).get('soup')).toBe('Salt');
});

test('two tabs of a browser leave each other their texts, and bring back none that was sent', async () => {
  const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();
  const one = await open();
  one.set('soup', 'Salt');
  await vi.waitFor(() => expect(stored()).toContain('Salt'));
  vi.resetModules();
  const other = await open();
  one.delete('soup');
  one.set('bread', 'Rye');
  await vi.waitFor(() => expect(stored()).toContain('Rye'));
  other.set('jam', 'Plums');
  await vi.waitFor(() => expect(stored()).toMatch(/Rye.*Plums/));
  expect(stored()).not.toContain('Salt');
});
