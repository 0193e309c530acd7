import { referenceId } from '@/data/identity';
import { mayNeedPin } from '@/data/project-lock';
import type { Reference } from '@/data/records';
import { useProjectLock } from './useProjectLock';

/** Returns a function that says whether to hide a record: its project needs the PIN, or may need it. */
export function useIsBehindPin(): (record: { projectId?: Reference }) => boolean {
  const lock = useProjectLock();
  return ({ projectId }) => {
    const id = referenceId(projectId);
    return id !== '' && mayNeedPin(lock, id);
  };
}
