import { referenceId } from '@/data/identity';
import { mayBeShut } from '@/data/project-lock';
import type { Reference } from '@/data/records';
import { useProjectLock } from './useProjectLock';

/** Tells what must not be shown now. */
export function useIsInShutProject(): (record: { projectId?: Reference }) => boolean {
  const lock = useProjectLock();
  return ({ projectId }) => {
    const id = referenceId(projectId);
    return id !== '' && mayBeShut(lock, id);
  };
}
