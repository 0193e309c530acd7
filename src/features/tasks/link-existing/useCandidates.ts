import { useEffect, useState } from 'react';
import { api } from '@/data/api';
import type { Checklist, Note } from '@/data/records';
import { useIsInShutProject } from '@/ui/project-lock';

export type Candidates = { note: Note[]; checklist: Checklist[] };

const listOf = <T>(read: Promise<T[]>): Promise<T[]> =>
  read.then(
    (list) => (Array.isArray(list) ? list : []),
    () => [],
  );

/** All notes and checklists within the user's reach, read at each opening; null until the first are there. */
export function useCandidates(isOpen: boolean): Candidates | null {
  const [candidates, setCandidates] = useState<Candidates | null>(null);
  const isShutAway = useIsInShutProject();
  useEffect(() => {
    if (!isOpen) return;
    let isWanted = true;
    const notes = listOf(api.getNotes(null, { optional: true }));
    const checklists = listOf(api.getChecklists('', null, { optional: true }));
    Promise.all([notes, checklists]).then(([note, checklist]) => {
      if (isWanted) setCandidates({ note, checklist });
    });
    return () => {
      isWanted = false;
    };
  }, [isOpen]);
  // Linking would show what a lock hides, and take it out from behind the lock.
  const isFree = (item: Note | Checklist) => !isShutAway(item);
  return (
    candidates && { note: candidates.note.filter(isFree), checklist: candidates.checklist.filter(isFree) }
  );
}
