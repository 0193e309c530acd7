import type { ProjectLockState } from '../api';
import { createListeners } from '../listeners';
import type { Id } from '../records';
import { currentSession, type Session } from '../session';
import { writeDeviceRecord } from './device-record';
import { NO_SECRET, type ProjectLockSnapshot, type Secret } from './types';

/** The lock of one sign-in. A late answer reaches only the one that it was asked for. */
export type UserLock = {
  readonly signIn: Session['signIn'];
  snapshot: ProjectLockSnapshot;
  secret: Secret;
  /** How many open screens keep a project unlocked. */
  readonly holds: Map<Id, number>;
  /** Settles once the device's copy has been read. */
  opening: Promise<void> | null;
  /** When the server was last read; 0 asks for a new read. */
  readAt: number;
  loading: Promise<ProjectLockSnapshot> | null;
  /** Reads and changes, numbered as they go out. */
  sent: number;
  /** The number of the newest answer taken in; older ones are dropped. */
  newest: number;
  writing: Promise<void>;
};

const UNKNOWN: ProjectLockSnapshot = {
  userId: '',
  loaded: false,
  failure: null,
  hasPin: false,
  lockedIds: new Set(),
  unlockedIds: new Set(),
  biometricEnabled: true,
  biometricAvailable: false,
  hasRememberedPin: false,
};

const lockOf = (signIn: Session['signIn']): UserLock => ({
  signIn,
  snapshot: UNKNOWN,
  secret: NO_SECRET,
  holds: new Map(),
  opening: null,
  readAt: 0,
  loading: null,
  sent: 0,
  newest: 0,
  writing: Promise.resolve(),
});

let held = lockOf(currentSession().signIn);
const listeners = createListeners();

/** The lock of whoever is signed in right now; unknown from the moment that this changes. */
export function currentLock(): UserLock {
  const { signIn } = currentSession();
  if (held.signIn !== signIn) held = lockOf(signIn);
  return held;
}

export const getProjectLock = (): ProjectLockSnapshot => currentLock().snapshot;

export const subscribeProjectLock = listeners.add;

export function publish(lock: UserLock, change: Partial<ProjectLockSnapshot>): void {
  lock.snapshot = { ...lock.snapshot, ...change };
  if (lock === currentLock()) listeners.emit();
}

/** Stores the state as it is when its turn comes, so that the last write holds the latest. */
export function store(lock: UserLock): Promise<void> {
  lock.writing = lock.writing.then(async () => {
    const { userId, loaded, hasPin, lockedIds, biometricEnabled } = lock.snapshot;
    // Stored, an unknown state would say at the next start that nothing is locked.
    if (!userId || !loaded) return;
    const lockedProjectIds = [...lockedIds];
    await writeDeviceRecord(userId, { hasPin, lockedProjectIds, biometricEnabled, ...lock.secret });
  });
  return lock.writing;
}

/** Takes in the server's state, unless something newer is known. */
export async function applyServer(lock: UserLock, number: number, state: ProjectLockState): Promise<void> {
  if (number < lock.newest) return;
  lock.newest = number;
  const hasPin = Boolean(state?.hasPin);
  if (!hasPin) lock.secret = NO_SECRET;
  publish(lock, {
    loaded: true,
    failure: null,
    hasPin,
    lockedIds: new Set(hasPin ? (state.lockedProjectIds ?? []).map(String) : []),
    hasRememberedPin: lock.secret.pin !== '',
  });
  await store(lock);
}
