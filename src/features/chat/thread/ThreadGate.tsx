import { type ReactNode, useState } from 'react';
import { knownProjectId } from '@/data/app-data';
import { ProjectLockGate } from '@/features/projects';
import { useProjectLock } from '@/ui/project-lock';
import type { Source } from './source';
import type { ThreadRef } from './thread-ref';

type Props = { thread: ThreadRef; source: Source | undefined; waiting: ReactNode; children: ReactNode };

/** A thread is as locked as the project that it is about. */
export function ThreadGate({ thread, source, waiting, children }: Props) {
  const lock = useProjectLock();
  const [known] = useState(() => knownProjectId(thread));
  const [wasShown, setWasShown] = useState(false);
  const projectId = source?.projectId ?? known;
  // Only for somebody with a shut project does it matter where the thread belongs.
  const hasShutProject = lock.hasPin && [...lock.lockedIds].some((id) => !lock.unlockedIds.has(id));
  const isShown = wasShown || (lock.loaded && (projectId !== undefined || !hasShutProject));
  if (isShown && !wasShown) setWasShown(true);

  if (thread.type === 'direct') return children;
  return (
    <ProjectLockGate projectId={projectId ?? ''} title={source?.projectName ?? ''}>
      {isShown ? children : waiting}
    </ProjectLockGate>
  );
}
