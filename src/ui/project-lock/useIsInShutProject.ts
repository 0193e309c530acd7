import { referenceId } from '@/data/identity';
import { isProjectShut } from '@/data/project-lock';
import type { Reference } from '@/data/records';
import { useProjectLock } from './useProjectLock';

/** Tells what must not be shown now. While nobody knows which projects are locked, each of them may be. */
export function useIsInShutProject(): (record: { projectId?: Reference }) => boolean {
  const lock = useProjectLock();
  return ({ projectId }) => {
    const id = referenceId(projectId);
    return id !== '' && (!lock.loaded || isProjectShut(lock, id));
  };
}
