import type { Id } from '../records';
import { type ProjectLike, projectIdOf } from './project-id';
import { currentLock, publish, type UserLock } from './user-lock';

/** Lasts until the user leaves the app or signs out. Unlocked projects stay open until then at most. */
export type Visit = { readonly lock: UserLock; readonly number: number };

let number = 0;

export const currentVisit = (): Visit => ({ lock: currentLock(), number });

function changeUnlocked(lock: UserLock, change: (ids: Set<Id>) => void): void {
  const unlockedIds = new Set(lock.snapshot.unlockedIds);
  change(unlockedIds);
  publish(lock, { unlockedIds });
}

/** Locks again whatever was open. */
export function endVisit(): void {
  number += 1;
  lockAgain(currentLock());
}

export const lockAgain = (lock: UserLock): void => changeUnlocked(lock, (ids) => ids.clear());

/**
 * Opens a locked project. `visit` is the one in which the PIN was asked for: an answer that comes after the
 * user has left the app opens nothing.
 */
export function markProjectUnlocked(project: ProjectLike, visit: Visit = currentVisit()): void {
  const id = projectIdOf(project);
  const lock = currentLock();
  if (!id || visit.lock !== lock || visit.number !== number) return;
  changeUnlocked(lock, (ids) => ids.add(id));
}

export function lockProjectAgain(lock: UserLock, id: Id): void {
  if (lock.snapshot.unlockedIds.has(id)) changeUnlocked(lock, (ids) => ids.delete(id));
}

/** @deprecated False also for a project without a lock: take `useIsBehindPin` of `ui/project-lock`. */
export const isProjectUnlocked = (project: ProjectLike): boolean =>
  currentLock().snapshot.unlockedIds.has(projectIdOf(project));

/** For screens of an unlocked project: it locks again when the last one calls the returned function. */
export function holdProjectUnlock(project: ProjectLike): () => void {
  const id = projectIdOf(project);
  const lock = currentLock();
  if (!id) return () => {};
  lock.holds.set(id, (lock.holds.get(id) ?? 0) + 1);
  let isHeld = true;
  return () => {
    if (!isHeld) return;
    isHeld = false;
    const left = (lock.holds.get(id) ?? 1) - 1;
    if (left > 0) {
      lock.holds.set(id, left);
      return;
    }
    lock.holds.delete(id);
    lockProjectAgain(lock, id);
  };
}
