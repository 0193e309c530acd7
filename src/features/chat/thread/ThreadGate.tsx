import { type ReactNode, useState } from 'react';
import { knownProjectId } from '@/data/app-data';
import { ProjectLockGate } from '@/features/projects';
import { useProjectLock } from '@/ui/project-lock';
import type { Source } from './source';
import type { ThreadRef } from './thread-ref';

type Props = { thread: ThreadRef; source: Source | undefined; waiting: ReactNode; children: ReactNode };

/** A thread about a project behind its PIN needs that PIN too. */
export function ThreadGate({ thread, source, waiting, children }: Props) {
  const lock = useProjectLock();
  const [known] = useState(() => knownProjectId(thread));
  const [wasShown, setWasShown] = useState(false);
  const projectId = source?.projectId ?? known;
  // Unless some project is behind its PIN, the thread can be shown before its own project is known.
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
