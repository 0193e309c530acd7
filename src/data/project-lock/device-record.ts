import { secureStore } from '@/platform/storage/secure-store';
import type { Id } from '../records';
import { isValidPin, type Secret } from './types';

/** The device's copy of one user's lock. */
export type ProjectLockDeviceRecord = {
  hasPin: boolean;
  lockedProjectIds: Id[];
  biometricEnabled: boolean;
} & Secret;

const keyOf = (userId: string) => `projectLock.v1.${userId}`;
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const countOf = (value: unknown) => Number(value) || 0;

/** Null if there is no readable copy. */
export async function readDeviceRecord(userId: string): Promise<ProjectLockDeviceRecord | null> {
  const stored = await secureStore
    .get(keyOf(userId))
    .then((text) => JSON.parse(text ?? 'null'))
    .catch(() => null);
  if (!stored || typeof stored !== 'object') return null;
  return {
    hasPin: Boolean(stored.hasPin),
    lockedProjectIds: Array.isArray(stored.lockedProjectIds) ? stored.lockedProjectIds.map(String) : [],
    biometricEnabled: stored.biometricEnabled !== false,
    pinDigest: textOf(stored.pinDigest),
    salt: textOf(stored.salt),
    pin: isValidPin(stored.pin) ? stored.pin : '',
    failedAttempts: countOf(stored.failedAttempts),
    blockedUntil: countOf(stored.blockedUntil),
  };
}

/** At signing out. A phone keeps the copy in its secure store; a browser has none. */
export async function forgetDeviceRecord(userId: string): Promise<void> {
  if (secureStore.isOpen) await secureStore.delete(keyOf(userId));
}

/** Never fails. If the copy can't be replaced, it is deleted, since it is outdated. */
export async function writeDeviceRecord(userId: string, record: ProjectLockDeviceRecord): Promise<void> {
  const key = keyOf(userId);
  await secureStore
    .set(key, JSON.stringify(record))
    .catch(() => secureStore.delete(key))
    .catch(() => undefined);
}
