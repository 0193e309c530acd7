import { referenceId } from '@/data/identity';
import { mayNeedPin } from '@/data/project-lock';
import type { Reference } from '@/data/records';
import { useProjectLock } from './useProjectLock';

/** Returns a check whether a record must be hidden: its project is behind its PIN, or may be. */
export function useIsBehindPin(): (record: { projectId?: Reference }) => boolean {
  const lock = useProjectLock();
  return ({ projectId }) => {
    const id = referenceId(projectId);
    return id !== '' && mayNeedPin(lock, id);
  };
}
