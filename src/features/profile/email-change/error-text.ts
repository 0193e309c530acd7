import type { TFunction } from 'i18next';
import { codeOf } from '@/data/connection/failure';
import { ownEntry } from '@/data/own-entry';
import { userErrorMessage } from '@/ui/feedback';

const KEYS = {
  INVALID_PASSWORD: 'invalidPassword',
  REAUTH_REQUIRED: 'passwordRequired',
  REAUTH_CODE_REQUIRED: 'codeRequired',
  REAUTH_CODE_INVALID: 'codeInvalid',
  REAUTH_CODE_EXPIRED: 'codeExpired',
  REAUTH_CODE_ATTEMPTS_EXCEEDED: 'codeAttempts',
} as const;

/** Why the address can't be changed. */
export function emailChangeError(error: unknown, t: TFunction): string {
  const key = ownEntry(KEYS, codeOf(error));
  if (key) return t(`profile.emailChange.errors.${key}`);
  return userErrorMessage(error, t('profile.emailChange.errors.generic'));
}
