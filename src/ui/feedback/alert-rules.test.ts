/*
 * Checks how an alert is worded, classified and put in order, as plain data with no dialog drawn.
 */
import { expect, test, vi } from 'vitest';
import { type AlertButton, alertKind, orderButtons, prepareAlert } from './alert-rules';

// Rewording a technical error logs a warning, which would clutter the test output.
vi.spyOn(console, 'warn').mockImplementation(() => undefined);

const ok: AlertButton = { text: 'OK' };
const cancel: AlertButton = { text: 'Cancel', style: 'cancel' };
const remove: AlertButton = { text: 'Delete', style: 'destructive' };

test('errors get the user’s wording, texts stay as given', () => {
  expect(prepareAlert('Saved')).toEqual({ title: 'Saved', message: '', buttons: [{ text: 'Tamam' }] });
  expect(prepareAlert('Sorry', new Error('x is not a function')).message).toMatch(/^Something went wrong/);
  // As an error this text would count as a lost network because of "internet"; as a string it must
  // come back untouched.
  const written = 'no internet in the bakery today, see https://example.org';
  expect(prepareAlert('Ada', written, [ok]).message).toBe(written);
  expect(prepareAlert('Retry?', new Error('HTTP 404'), [ok, cancel]).message).toMatch(/^We couldn't find/);
});

// The first title holds an edit word, yet the destructive button wins. The capitals match only
// after Turkish lower-casing, which turns `İ` into `i`.
test.each([
  ['delete', 'Kaydet', [cancel, remove]],
  ['edit', 'KAYDET', [cancel, ok]],
  ['edit', 'DEĞİŞTİR', [ok]],
  ['confirm', 'Leave the team?', [cancel, ok]],
  ['info', 'Done', [ok]],
] as const)('the alert is about %s: %s', (kind, title, buttons) => {
  expect(alertKind(prepareAlert(title, '', [...buttons]))).toBe(kind);
});

test('only of two buttons does the way out move to the left', () => {
  expect(orderButtons([ok, cancel])).toEqual([cancel, ok]);
  expect(orderButtons([cancel, { ...cancel, text: 'No' }])[0]).toBe(cancel);
  expect(orderButtons([ok, remove, cancel])).toEqual([ok, remove, cancel]);
});
