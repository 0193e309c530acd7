import { now } from '@/platform/clock';
import { randomUuid } from '@/platform/random-id';
import { sha256 } from '@/platform/sha256';
import { api } from '../api';
import { untilSilent } from '../connection/exchange';
import { ProjectLockError, wasAnswered, wrongPin } from './errors';
import { openedLock } from './open';
import { isValidPin, type Secret } from './types';
import { publish, store, type UserLock } from './user-lock';

const MOST_TRIES = 5;
const BLOCK_MS = 300_000;

const digestOf = (salt: string, pin: string): Promise<string> => sha256(`${salt}:${pin}`).catch(() => '');

function keep(lock: UserLock, change: Partial<Secret>): void {
  lock.secret = { ...lock.secret, ...change };
  const hasRememberedPin = lock.secret.pin !== '';
  if (hasRememberedPin !== lock.snapshot.hasRememberedPin) publish(lock, { hasRememberedPin });
}

/** Keeps a PIN that the server has accepted, for checks without a connection. The caller stores the lock. */
export async function rememberPin(lock: UserLock, pin: string): Promise<void> {
  const salt = randomUuid() ?? '';
  const pinDigest = salt && (await digestOf(salt, pin));
  keep(lock, { salt: pinDigest && salt, pinDigest, pin, failedAttempts: 0, blockedUntil: 0 });
}

export async function forgetPin(lock: UserLock): Promise<void> {
  keep(lock, { pin: '' });
  await store(lock);
}

const blocked = (left: number) =>
  new ProjectLockError('PIN_LOCAL_LOCKOUT', 'RATE_LIMITED', Math.max(1, Math.ceil(left / 1000)));

/** Checks the PIN against the device's copy. Wrong tries are stored before the error is thrown. */
async function checkOnDevice(lock: UserLock, pin: string): Promise<true> {
  const left = lock.secret.blockedUntil - now();
  if (left > BLOCK_MS) {
    // The phone's clock was set back. Start the wait again, or it would last until the old time is reached.
    keep(lock, { blockedUntil: now() + BLOCK_MS });
    await store(lock);
  }
  if (left > 0) throw blocked(Math.min(left, BLOCK_MS));

  const { salt, pinDigest, failedAttempts } = lock.secret;
  if (!salt || !pinDigest) throw new ProjectLockError('PIN_OFFLINE_UNAVAILABLE');
  if ((await digestOf(salt, pin)) === pinDigest) {
    keep(lock, { pin, failedAttempts: 0, blockedUntil: 0 });
    await store(lock);
    return true;
  }

  const isLast = failedAttempts + 1 >= MOST_TRIES;
  keep(lock, {
    failedAttempts: isLast ? 0 : failedAttempts + 1,
    blockedUntil: isLast ? now() + BLOCK_MS : 0,
  });
  await store(lock);
  throw isLast ? blocked(BLOCK_MS) : wrongPin();
}

/** Returns true or throws. The server decides; the device only if the server can't be reached. */
export async function verifyPin(pin: string): Promise<true> {
  if (!isValidPin(pin)) throw wrongPin();
  const lock = await openedLock();
  try {
    await untilSilent(api.verifyProjectLockPin(pin));
  } catch (error) {
    if (wasAnswered(error)) throw error;
    return checkOnDevice(lock, pin);
  }
  await rememberPin(lock, pin);
  await store(lock);
  return true;
}
