import { referenceId } from '@/data/identity';
import { mayNeedPin } from '@/data/project-lock';
import type { Reference } from '@/data/records';
import { useProjectLock } from './useProjectLock';

/** Tells what must not be shown now. */
export function useIsBehindPin(): (record: { projectId?: Reference }) => boolean {
  const lock = useProjectLock();
  return ({ projectId }) => {
    const id = referenceId(projectId);
    return id !== '' && mayNeedPin(lock, id);
  };
}
