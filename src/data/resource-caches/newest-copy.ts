import { findCachedEntity, getAppDataCopies } from '../app-data';
import { timestampOf } from '../database';
import type { Checklist, Id, Note } from '../records';
import { getCachedChecklist, getCachedNote } from './resources';

type Opened = { note: Note; checklist: Checklist };

/** The record as a screen last had it. A short answer may have told no more than its name. */
function singleCopy(type: keyof Opened, id: Id): Note | Checklist | null {
  const [note, checklist] = [getCachedNote(id), getCachedChecklist(id)];
  if (type === 'note') return note?.richContent === undefined ? null : note;
  return checklist?.items ? checklist : null;
}

function isNewer(one: Note | Checklist, other: Note | Checklist): boolean {
  const ahead = (one.__v ?? 0) - (other.__v ?? 0);
  if (ahead !== 0) return ahead > 0;
  // What still waits is laid over all copies: where only one has it, it was given up.
  if (!one.syncStatus !== !other.syncStatus) return !one.syncStatus;
  // A tick raises only the time.
  return timestampOf(one, 0) > timestampOf(other, 0);
}

/** What a note or checklist opens with until the server has answered: the newest of all copies in memory. */
export function newestCopy<Type extends keyof Opened>(type: Type, id: Id): Opened[Type] | null {
  const copies = getAppDataCopies().map((data) => findCachedEntity<Opened[Type]>(type, id, data));
  return [...copies, singleCopy(type, id) as Opened[Type] | null].reduce(
    (newest, copy) => (copy && (!newest || isNewer(copy, newest)) ? copy : newest),
    null,
  );
}
