import { findCachedEntity, getAppDataCopies } from '../app-data';
import { timestampOf } from '../database';
import type { Checklist, Id, Note } from '../records';
import { getCachedChecklist, getCachedNote } from './resources';

type Opened = { note: Note; checklist: Checklist };

/** The cached single record, or null if it has no content: some answers have little more than its name. */
function singleCopy(type: keyof Opened, id: Id): Note | Checklist | null {
  const [note, checklist] = [getCachedNote(id), getCachedChecklist(id)];
  if (type === 'note') return note?.richContent === undefined ? null : note;
  return checklist?.items ? checklist : null;
}

function isNewer(one: Note | Checklist, other: Note | Checklist): boolean {
  const ahead = (one.__v ?? 0) - (other.__v ?? 0);
  // Ticking an item changes only the time, not the revision.
  return ahead === 0 ? timestampOf(one, 0) > timestampOf(other, 0) : ahead > 0;
}

/** What a note or checklist opens with until the server has answered: the newest of all copies in memory. */
export function newestCopy<Type extends keyof Opened>(type: Type, id: Id): Opened[Type] | null {
  const newest = getAppDataCopies()
    .map((data) => findCachedEntity<Opened[Type]>(type, id, data))
    .reduce((known, copy) => (copy && (!known || isNewer(copy, known)) ? copy : known), null);
  const single = singleCopy(type, id) as Opened[Type] | null;
  if (!newest || !single) return newest ?? single;
  // While either copy has a pending change, the app data's copy wins: the single record isn't updated when the
  // server accepts or refuses that change.
  const isWaiting = !!newest.syncStatus || !!single.syncStatus;
  return !isWaiting && isNewer(single, newest) ? single : newest;
}
