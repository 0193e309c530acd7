import { now } from '@/platform/clock';
import { api } from '../api';
import { isWithin } from '../freshness';
import { isBiometricAvailable } from './biometrics';
import { openedLock } from './open';
import type { ProjectLockSnapshot } from './types';
import { applyServer, currentLock, publish, type UserLock } from './user-lock';

const FRESH_MS = 30_000;

async function readServer(lock: UserLock): Promise<void> {
  lock.sent += 1;
  const number = lock.sent;
  const state = await api.getProjectLock();
  lock.readAt = now();
  await applyServer(lock, number, state);
}

async function load(lock: UserLock, force: boolean): Promise<ProjectLockSnapshot> {
  try {
    await openedLock();
    const { userId, loaded, failure } = lock.snapshot;
    if (!userId || (!force && loaded && isWithin(FRESH_MS, lock.readAt))) return lock.snapshot;
    void isBiometricAvailable().then((biometricAvailable) => publish(lock, { biometricAvailable }));
    if (failure) publish(lock, { failure: null });
    await readServer(lock);
  } catch (failure) {
    // The device's copy still counts. Without one, the state stays unknown, and no project opens.
    if (!lock.snapshot.loaded) publish(lock, { failure });
  }
  return lock.snapshot;
}

/** Brings the lock up to date, and never fails. Joins a load in flight, unless `force` asks for a new one. */
export function loadProjectLock({ force = false } = {}): Promise<ProjectLockSnapshot> {
  const lock = currentLock();
  if (lock.loading && !force) return lock.loading;
  const loading = load(lock, force).finally(() => {
    if (lock.loading === loading) lock.loading = null;
  });
  lock.loading = loading;
  return loading;
}
