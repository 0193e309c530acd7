import { expect, test } from 'vitest';
import { i18n } from '@/i18n';
import { pinErrorMessage } from './pin-error-message';
import { afterRefusal, startSetup } from './pin-setup';

test.each([
  [{ code: 'PIN_INVALID', status: 422 }, 'Wrong PIN'],
  [{ code: 'PIN_OFFLINE_UNAVAILABLE' }, 'An internet connection is needed to check the PIN'],
  [{ code: 'RATE_LIMITED', retryAfterSeconds: 61 }, 'Too many wrong attempts. Try again in 2 min.'],
  [{ status: 429 }, 'Too many wrong attempts. Try again in 1 min.'],
  [{ status: 418, message: 'HTTP 418' }, 'Something went wrong. Please try again.'],
])('%o reads "%s"', async (error, text) => {
  await i18n.changeLanguage('en');
  expect(pinErrorMessage(error, i18n.t)).toBe(text);
});

test.each([
  ['change', 'PIN_INVALID', 'current'],
  ['reset', 'PIN_INVALID', 'password'],
  ['change', 'PASSWORD_INVALID', 'password'],
  ['change', 'RATE_LIMITED', 'new'],
] as const)('in mode %s, %s leads to "%s"; what was typed before stays', (mode, code, step) => {
  const typed = { ...startSetup(mode), password: 'secret', currentPin: '1234', newPin: '5678' };
  const after = afterRefusal(typed, mode, code, 'No');
  expect(after).toMatchObject({ step, password: 'secret', currentPin: '1234', newPin: '', error: 'No' });
});
