import { api } from '@/data/api';
import type { Checklist, Note } from '@/data/records';
import { useLoad } from '@/ui/hooks/useLoad';
import { useIsBehindPin } from '@/ui/project-lock';

export type Candidates = { note: Note[]; checklist: Checklist[] };

const listOf = <T>(read: Promise<T[]>): Promise<T[]> =>
  read.then(
    (list) => (Array.isArray(list) ? list : []),
    () => [],
  );

async function readCandidates(): Promise<Candidates> {
  const notes = listOf(api.getNotes(null, { optional: true }));
  const checklists = listOf(api.getChecklists('', null, { optional: true }));
  return { note: await notes, checklist: await checklists };
}

/** All notes and checklists that the user can see, loaded at each opening. Null until the first answer. */
export function useCandidates(isOpen: boolean): Candidates | null {
  const { data: candidates } = useLoad(readCandidates, { when: isOpen });
  const isBehindPin = useIsBehindPin();
  // Linking would show items that are behind a PIN, and move them out from behind it.
  const isFree = (item: Note | Checklist) => !isBehindPin(item);
  if (!candidates) return null;
  return { note: candidates.note.filter(isFree), checklist: candidates.checklist.filter(isFree) };
}
