import { referenceId } from '../identity';
import { serverIdOf } from '../offline';
import type { Id, Reference } from '../records';
import type { ProjectLockSnapshot } from './types';

/** A project's record, or only its id. */
export type ProjectLike = Reference | undefined;

/** The id by which the server knows the project, also for one that was made on this device. */
export function projectIdOf(project: ProjectLike): Id {
  return serverIdOf(referenceId(project).trim());
}

export const isProjectLocked = ({ hasPin, lockedIds }: ProjectLockSnapshot, project: ProjectLike): boolean =>
  hasPin && lockedIds.has(projectIdOf(project));

/** Whether the project is locked and not open at the moment: its content stays hidden. */
export const needsPin = (snapshot: ProjectLockSnapshot, project: ProjectLike): boolean =>
  isProjectLocked(snapshot, project) && !snapshot.unlockedIds.has(projectIdOf(project));

/** Whether lists must leave out the project's content. Until the lock's state is known, any may be locked. */
export const mayNeedPin = (snapshot: ProjectLockSnapshot, project: ProjectLike): boolean =>
  !snapshot.loaded || needsPin(snapshot, project);
