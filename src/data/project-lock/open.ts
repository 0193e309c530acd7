import { userIdOf } from '../identity';
import { readDeviceRecord } from './device-record';
import { currentLock, publish, type UserLock } from './user-lock';

/** Loads the device's copy, which counts until the server has answered. */
async function open(lock: UserLock): Promise<void> {
  const userId = userIdOf((await lock.signIn.credentials()).user).trim();
  // Without a user, there are no locks.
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

/** The signed-in user's lock, with the device's copy loaded. */
export async function openedLock(lock: UserLock = currentLock()): Promise<UserLock> {
  lock.opening ??= open(lock).catch((error) => {
    lock.opening = null;
    throw error;
  });
  await lock.opening;
  return lock;
}
