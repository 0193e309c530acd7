import type { ProjectLockState } from '../api';
import { createListeners } from '../listeners';
import type { Id } from '../records';
import { perSignIn, type Session } from '../session';
import { writeDeviceRecord } from './device-record';
import { NO_SECRET, type ProjectLockSnapshot, type Secret } from './types';

/** The lock of one sign-in. Late answers go to the lock that asked for them, not to the next user's. */
export type UserLock = {
  readonly signIn: Session['signIn'];
  snapshot: ProjectLockSnapshot;
  secret: Secret;
  /** New PINs that were sent and got no answer: the server may have one of them. */
  readonly unansweredPins: Set<string>;
  /** How many open screens keep a project unlocked. */
  readonly holds: Map<Id, number>;
  /** Resolves once the device's copy has been read. */
  opening: Promise<void> | null;
  /** When the server was last read; 0 asks for a new read. */
  readAt: number;
  loading: Promise<ProjectLockSnapshot> | null;
  /** Numbers reads and changes, so that their answers can be ordered. */
  sent: number;
  /** The number of the newest answer that was applied; older ones are dropped. */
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

/** The lock of the current sign-in. After each sign-in or sign-out, its state is unknown at first. */
export const currentLock = perSignIn(
  ({ signIn }): UserLock => ({
    signIn,
    snapshot: UNKNOWN,
    secret: NO_SECRET,
    unansweredPins: new Set(),
    holds: new Map(),
    opening: null,
    readAt: 0,
    loading: null,
    sent: 0,
    newest: 0,
    writing: Promise.resolve(),
  }),
);

const listeners = createListeners();

export const getProjectLock = (): ProjectLockSnapshot => currentLock().snapshot;

export const subscribeProjectLock = listeners.add;

export function publish(lock: UserLock, change: Partial<ProjectLockSnapshot>): void {
  lock.snapshot = { ...lock.snapshot, ...change };
  if (lock === currentLock()) listeners.emit();
}

/**
 * Stores the lock on the device. Writes run one after another, and each takes the state at its beginning, so
 * that the last one stores the latest.
 */
export function store(lock: UserLock): Promise<void> {
  lock.writing = lock.writing.then(async () => {
    const { userId, loaded, hasPin, lockedIds, biometricEnabled } = lock.snapshot;
    // If an unknown state were stored, it would mean at the next start that nothing is locked.
    if (!userId || !loaded) return;
    const lockedProjectIds = [...lockedIds];
    await writeDeviceRecord(userId, { hasPin, lockedProjectIds, biometricEnabled, ...lock.secret });
  });
  return lock.writing;
}

/** Applies the server's state, unless a newer one was applied already. */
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
