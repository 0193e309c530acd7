import type { ReactNode } from 'react';
import type { Project } from '@/data/records';

export function useProjectLockAction(_project: Project): {
  isLocked: boolean | null;
  start: () => void;
  sheets: ReactNode;
} {
  return { isLocked: null, start: () => {}, sheets: null };
}
