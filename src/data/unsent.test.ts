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

test('what is typed or sent as the app is left is stored at once: the phone may end it', async () => {
  const before = await open();
  vi.useFakeTimers();
  before.set('soup', 'Salt');
  before.set('bread', 'Rye');
  device.setAppState('background');
  await vi.advanceTimersByTimeAsync(0);
  before.set('jam', 'Plums');
  before.delete('bread');
  await vi.advanceTimersByTimeAsync(0);
  vi.useRealTimers();
  await phone.restart();
  const after = await open();
  expect(['soup', 'bread', 'jam'].map(after.get)).toEqual(['Salt', undefined, 'Plums']);
});

test.each([
  ['which wrote it', 0],
  ['which read it', 1],
])(
  'two tabs leave each other their texts, and bring back none that was sent in the one %s',
  async (_, at) => {
    const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();
    const one = await open();
    one.set('soup', 'Salt');
    await vi.waitFor(() => expect(stored()).toContain('Salt'));
    vi.resetModules();
    const other = await open();
    const sender = [one, other][at]!;
    sender.delete('soup');
    sender.set('bread', 'Rye');
    await vi.waitFor(() => expect(stored()).toContain('Rye'));
    const [reader] = [one, other].filter((tab) => tab !== sender);
    reader!.set('jam', 'Plums');
    await vi.waitFor(() => expect(stored()).toMatch(/Rye.*Plums/));
    expect(stored()).not.toContain('Salt');

    sender.delete('bread');
    await vi.waitFor(() => expect(stored()).not.toContain('Rye'));
    device.setAppState('active');
    await vi.waitFor(() => expect(['soup', 'bread'].map(reader!.get)).toEqual([undefined, undefined]));
  },
);

test.each(['get', 'set'] as const)(
  'what is typed is stored in the end when the device fails to %s',
  async (call) => {
    const before = await open();
    before.set('soup', 'Salt');
    device.setAppState('background');
    await vi.waitFor(() => expect([...device.keyValues.values()].join()).toContain('Salt'));
    await phone.restart();

    vi.spyOn(console, 'error').mockImplementation(() => {});
    const failing = vi.spyOn(device.keyValues, call).mockImplementation(() => {
      throw new Error('disk I/O error');
    });
    const unsent = await open();
    vi.useFakeTimers();
    unsent.set('bread', 'Rye');
    await vi.advanceTimersByTimeAsync(1000);
    failing.mockRestore();
    await vi.advanceTimersByTimeAsync(10_000);
    vi.useRealTimers();
    await phone.restart();
    const next = await open();
    expect([next.get('soup'), next.get('bread')]).toEqual(['Salt', 'Rye']);
  },
);

test('damaged texts are replaced by what is typed next', async () => {
  const unsent = await open();
  unsent.set('soup', 'Salt');
  const isStored = (key: string) => key.includes('unsent:');
  await vi.waitFor(() => expect([...device.keyValues.keys()].some(isStored)).toBe(true));
  device.keyValues.set([...device.keyValues.keys()].find(isStored)!, '{"note:soup":"Sa');
  await phone.restart();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  (await open()).set('soup', 'Pepper');
  device.setAppState('background');
  await vi.waitFor(() => expect([...device.keyValues.values()].join()).toContain('Pepper'));
});
