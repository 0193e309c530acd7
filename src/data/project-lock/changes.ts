import { api, type ProjectLockState } from '../api';
import { codeOf } from '../connection/failure';
import { SessionEnded } from '../session';
import { wasAnswered } from './errors';
import { loadProjectLock } from './load';
import { openedLock } from './open';
import { forgetPin, rememberPin } from './pin-check';
import { type ProjectLike, projectIdOf } from './project-id';
import type { ProjectLockSnapshot } from './types';
import { applyServer, currentLock, type UserLock } from './user-lock';
import { lockAgain, lockProjectAgain } from './visit';

type Change = {
  send: () => Promise<ProjectLockState>;
  onSuccess?: (lock: UserLock) => unknown;
  /** The PIN that was sent. If the server refuses it, the device stops remembering it. */
  pin?: string;
};

let turn: Promise<unknown> = Promise.resolve();

/** One change at a time: each answer holds the whole state, and the last one to come must be the newest. */
function change(what: Change): Promise<ProjectLockSnapshot> {
  const lock = currentLock();
  const result = turn.then(async () => {
    await openedLock(lock);
    // Somebody else may have signed in while this waited.
    if (lock !== currentLock()) throw new SessionEnded();
    return make(lock, what);
  });
  turn = result.catch(() => undefined);
  return result;
}

async function make(lock: UserLock, { send, onSuccess, pin }: Change): Promise<ProjectLockSnapshot> {
  try {
    const state = await send();
    await onSuccess?.(lock);
    lock.sent += 1;
    await applyServer(lock, lock.sent, state);
    return lock.snapshot;
  } catch (error) {
    if (codeOf(error) === 'PIN_INVALID' && pin && pin === lock.secret.pin) await forgetPin(lock);
    // Without an answer, the server may have made the change all the same.
    if (!wasAnswered(error)) void loadProjectLock({ force: true });
    throw error;
  }
}

type NewPin = { pin: string; currentPin?: string; password?: string };

/** Sets the PIN. Changing it needs the current PIN, resetting it the account's password. */
export function setPin(fields: NewPin): Promise<ProjectLockSnapshot> {
  const lock = currentLock();
  return change({
    send: () => sendPin(lock, fields),
    onSuccess: () => rememberPin(lock, fields.pin),
  });
}

async function sendPin(lock: UserLock, { pin, currentPin, password }: NewPin): Promise<ProjectLockState> {
  const set = (current?: string) => api.setProjectLockPin({ pin, currentPin: current, password });
  // If answers got lost, one of those PINs may be the current one.
  const [first, ...others] = password ? [] : [currentPin, ...lock.unansweredPins].filter(Boolean);
  let sending = set(first);
  for (const other of others) {
    sending = sending.catch((error) => {
      if (codeOf(error) !== 'PIN_INVALID') throw error;
      return set(other);
    });
  }
  try {
    const state = await sending;
    lock.unansweredPins.clear();
    return state;
  } catch (error) {
    if (!wasAnswered(error)) lock.unansweredPins.add(pin);
    throw error;
  }
}

/**
 * Removes the PIN and with it every lock. `lockAgain` forgets which projects the user had opened: if they are
 * locked with a new PIN later, they must ask for it.
 */
export const removePin = ({ pin, password }: Omit<NewPin, 'pin' | 'currentPin'> & { pin?: string }) =>
  change({ send: () => api.removeProjectLockPin({ pin, password }), onSuccess: lockAgain, pin });

export function lockProject(project: ProjectLike): Promise<ProjectLockSnapshot> {
  const id = projectIdOf(project);
  return change({
    send: () => api.setProjectLocked(id, { locked: true }),
    onSuccess: (lock) => lockProjectAgain(lock, id),
  });
}

export function unlockProjectPermanently(project: ProjectLike, pin: string): Promise<ProjectLockSnapshot> {
  const id = projectIdOf(project);
  return change({ send: () => api.setProjectLocked(id, { locked: false, pin }), pin });
}
