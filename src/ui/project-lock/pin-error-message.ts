import type { TFunction } from 'i18next';
import { codeOf, statusOf } from '@/data/connection/failure';
import { ownEntry } from '@/data/own-entry';
import { userErrorMessage } from '../feedback/user-error-message';

const TEXTS = {
  PIN_INVALID: 'wrongPin',
  PASSWORD_INVALID: 'wrongPassword',
  PASSWORD_REQUIRED_FOR_PIN_RESET: 'passwordRequired',
  PIN_OFFLINE_UNAVAILABLE: 'offline',
} as const;

/** One line for any failure of the project lock. */
export function pinErrorMessage(error: unknown, t: TFunction): string {
  const code = codeOf(error);
  const text = ownEntry(TEXTS, code);
  if (text) return t(`projectLock.errors.${text}`);
  if (code === 'RATE_LIMITED' || statusOf(error) === 429) {
    const { retryAfterSeconds } = error as { retryAfterSeconds?: unknown };
    const minutes = Math.max(1, Math.ceil((Number(retryAfterSeconds) || 60) / 60));
    return t('projectLock.errors.tooMany', { minutes });
  }
  return userErrorMessage(error, t('projectLock.errors.generic'));
}
