import { userIdOf } from '../identity';
import { readDeviceRecord } from './device-record';
import { currentLock, publish, type UserLock } from './user-lock';

/** Takes the device's copy, so that it decides until the server has answered. */
async function open(lock: UserLock): Promise<void> {
  const userId = userIdOf((await lock.signIn.credentials()).user).trim();
  // Nobody has no locks.
  if (!userId) return publish(lock, { loaded: true });
  const record = await readDeviceRecord(userId);
  if (!record) return publish(lock, { userId });
  const { hasPin, lockedProjectIds, biometricEnabled, ...secret } = record;
  lock.secret = secret;
  publish(lock, {
    userId,
    loaded: true,
    hasPin,
    lockedIds: new Set(lockedProjectIds),
    biometricEnabled,
    hasRememberedPin: secret.pin !== '',
  });
}

/** The lock of whoever is signed in, with what the device knows of it. */
export async function openedLock(lock: UserLock = currentLock()): Promise<UserLock> {
  lock.opening ??= open(lock).catch((error) => {
    lock.opening = null;
    throw error;
  });
  await lock.opening;
  return lock;
}
