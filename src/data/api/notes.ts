import { watchAppState } from '@/platform/app-state';
import { queryString } from '../connection/server-address';
import { dropBackup, localIdOf, newKey } from '../offline';
import type { Id, Note } from '../records';
import {
  type Fields,
  get,
  type LookUp,
  lookUp,
  type Ok,
  path,
  QUIET,
  type Saving,
  send,
  sendInTurn,
  turnOf,
} from './call';
import { type AppDataFilter, scopePairs } from './scope';
import { targetWorkspace } from './target-workspace';

const NOTES = '/api/notes';

const listNotes = (scope: '' | 'archive' | 'trash', filter?: AppDataFilter | null, options?: LookUp) =>
  get<Note[]>(NOTES + queryString({ scope, ...scopePairs(filter) }), {
    fallbackOn404: [],
    ...lookUp(options),
  });

export const getNotes = (filter?: AppDataFilter | null, options?: LookUp) => listNotes('', filter, options);
export const getArchivedNotes = (filter?: AppDataFilter | null) => listNotes('archive', filter);
export const getTrashNotes = (filter?: AppDataFilter | null) => listNotes('trash', filter);

export const getNote = (noteId: Id, options?: LookUp) =>
  get<Note>(path`/api/notes?id=${noteId}`, { ...QUIET, ...lookUp(options) });

const newNote = (fields?: Partial<Note> | null, workspaceId?: Id) => ({
  ...fields,
  workspaceId: targetWorkspace(workspaceId, fields?.workspaceId),
});

export const createNote = async (
  fields?: Partial<Note> | null,
  workspaceId?: Id,
  saving?: Saving,
): Promise<Note> => send('POST', NOTES, newNote(fields, workspaceId), { ...QUIET, ...saving });

/** As the app is left, for a note that is still being written: if the app ends, its next start creates the note. */
export async function backUpNote(key: string, fields: Partial<Note>, workspaceId?: Id): Promise<void> {
  const next = newKey();
  const stop = watchAppState((state) => {
    if (state !== 'active') return;
    stop();
    for (const kept of [key, next]) void dropBackup(kept);
  });
  // Another tab may have created the note with another text. Sent in the name of a new window, this one replaces that
  // only if the user says so.
  const text = { richContent: fields.richContent, baseRevision: 0, window: next };
  await Promise.all([
    createNote(fields, workspaceId, { idempotencyKey: key, onlyBackUp: true }),
    updateNote(localIdOf('note', key), text, { idempotencyKey: next, onlyBackUp: true }),
  ]);
}

const change = <T = Note>(
  method: 'PUT' | 'PATCH' | 'DELETE',
  noteId: Id,
  fields: Fields = {},
  saving?: Saving,
) => sendInTurn<T>(turnOf('note', noteId), method, NOTES, { id: noteId, ...fields }, { ...QUIET, ...saving });

/** To archive a single note, set `status: 'archived'`. */
export const updateNote = (noteId: Id, fields: Partial<Note> & Fields, saving?: Saving) =>
  change('PUT', noteId, fields, saving);
export const unarchiveNote = (noteId: Id) => change('PATCH', noteId, { action: 'unarchive' });
export const restoreNote = (noteId: Id) => change('PATCH', noteId, { action: 'restore' });
/** Moves it to the trash. */
export const deleteNote = (noteId: Id) => change<Ok>('DELETE', noteId);
export const removeNoteForever = (noteId: Id) => change<Ok>('DELETE', noteId, { permanent: true });
