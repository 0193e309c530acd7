import { type ReactNode, useEffect, useState } from 'react';
import { holdProjectUnlock, isProjectLocked, needsPin } from '@/data/project-lock';
import { hideFromAppSwitcher } from '@/platform/screen/screen-privacy';
import { BehindCover } from '@/ui/modal';
import { useProjectLock } from '@/ui/project-lock';
import { GateLoading } from './GateLoading';
import { LockOverlay } from './LockOverlay';
import { LockScreen } from './LockScreen';

type Props = { projectId: string; title: string; children: ReactNode };

/** Wraps every screen of one project, and asks for the PIN while the project is behind it. */
export function ProjectLockGate({ projectId, title, children }: Props) {
  const snapshot = useProjectLock();
  const isLocked = isProjectLocked(snapshot, projectId);
  const isShut = needsPin(snapshot, projectId);

  // Once shown, the screen stays mounted below `LockOverlay`: the user finds it again as it was.
  const [shownId, setShownId] = useState<string | null>(null);
  if (snapshot.loaded && !isShut && shownId !== projectId) setShownId(projectId);

  const isOpenForVisit = isLocked && !isShut;
  useEffect(() => (isOpenForVisit ? holdProjectUnlock(projectId) : undefined), [isOpenForVisit, projectId]);
  useEffect(() => (isLocked ? hideFromAppSwitcher() : undefined), [isLocked]);

  const lock = { projectId, title, snapshot };
  if (shownId !== projectId) return snapshot.loaded ? <LockScreen {...lock} /> : <GateLoading />;
  return (
    <>
      <BehindCover value={isShut}>{children}</BehindCover>
      {isShut && <LockOverlay {...lock} />}
    </>
  );
}
