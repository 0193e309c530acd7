/*
 * Follows one toast control through its timers on a fake clock, reading the last toast drawn as a
 * short text.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createToastControl, type ShownToast } from './toast-control';

let shown: ShownToast | null = null;
const control = createToastControl((toast) => {
  shown = toast;
});
const state = () => (shown ? `${shown.message}${shown.leaving ? ' leaving' : ''}` : 'none');

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('a toast stays for its time, leaves and is gone', () => {
  // A duration of 0 counts as none given, so the default of 1800 ms applies.
  control.show('Saved', '', { duration: 0 });
  vi.advanceTimersByTime(1799);
  expect(state()).toBe('Saved');
  vi.advanceTimersByTime(1);
  expect(state()).toBe('Saved leaving');
  vi.advanceTimersByTime(180);
  expect(state()).toBe('none');
});

test('a toast asked for while another leaves has its own full time', () => {
  control.show('First', '', { duration: 500 });
  // At 600 the first toast is 100 ms into its exit. Its removal, due at 680, must not take the
  // second one down.
  vi.advanceTimersByTime(600);
  control.show('Second');
  vi.advanceTimersByTime(1799);
  expect(state()).toBe('Second');
  control.hide();
  vi.advanceTimersByTime(1000);
  expect(state()).toBe('none');
});
