import { useEffect, useSyncExternalStore } from 'react';
import {
  getProjectLock,
  loadProjectLock,
  type ProjectLockSnapshot,
  subscribeProjectLock,
} from '@/data/project-lock';

/** Which of the signed-in user's projects are locked, and for which of these the PIN has been entered. */
export function useProjectLock(): ProjectLockSnapshot {
  useEffect(() => void loadProjectLock(), []);
  return useSyncExternalStore(subscribeProjectLock, getProjectLock, getProjectLock);
}
