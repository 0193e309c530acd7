import { now } from '@/platform/clock';
import { referenceId } from '../identity';
import { createListeners } from '../listeners';
import { subscribeLocalChanges } from '../offline';
import type { Note } from '../records';
import { cacheKey } from './cache-key';

/** How long a new note is added to lists that lack it: these may have been read just before its creation. */
const REMEMBERED_MS = 60_000;

const recent = new Map<string, { note: Note; expiresAt: number }>();
const listeners = createListeners<(note: Note) => void>();

export function rememberRecentNoteCreation(note: Note): Note {
  if (!note?._id) return note;
  recent.set(cacheKey(note._id), { note, expiresAt: now() + REMEMBERED_MS });
  listeners.emit(note);
  return note;
}

export const subscribeRecentNoteCreations = listeners.add;

/** The given notes, followed by recently created ones of that workspace that are missing among them. */
export function mergeRecentNoteCreations(notes: Note[] = [], workspaceId?: string | null): Note[] {
  const time = now();
  const listed = new Set(notes.map((note) => cacheKey(note._id)));
  const missing: Note[] = [];
  for (const [id, { note, expiresAt }] of recent) {
    if (listed.has(id) || expiresAt <= time) recent.delete(id);
    else if (!workspaceId || referenceId(note.workspaceId) === String(workspaceId)) missing.push(note);
  }
  return [...notes, ...missing];
}

export const forgetRecentNotes = (): void => recent.clear();

// After a change, the note may be in the archive, in the trash or gone: only the lists know.
subscribeLocalChanges((_userId, { resourceType, resourceId, operationType }) => {
  if (resourceType === 'note' && operationType !== 'create') recent.delete(cacheKey(resourceId));
});
