import { api } from '@/data/api';
import { hydrateAppDataCache, upsertCachedEntity } from '@/data/app-data';
import { ifSlow } from '@/data/concurrency/if-slow';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { statusOf } from '@/data/connection/failure';
import { serverIdOf, subscribeOperationQueue } from '@/data/offline';
import { canEditResource, hasPermissionMetadata } from '@/data/permissions';
import type { Id, Note } from '@/data/records';
import { cacheNote, newestCopy } from '@/data/resource-caches';
import { currentSession } from '@/data/session';
import { createState } from '@/data/state';
import { subscribeChoices } from '@/data/sync';
import { withRefusedVersion } from '@/data/sync/unsettled';
import { EMPTY_CONTENT, type NoteContent } from '../rules/content';
import { imagesAfter } from '../rules/images';
import { createSaving, type Origin, recordOf } from './saving';

export type NoteState = {
  /** Null until a new note has been saved. */
  id: Id | null;
  /** The note as the server last sent it: what the user may do with it, and where it belongs. */
  record: Note | null;
  content: NoteContent;
  /** Changes when a text from the server replaces the one in `content`. */
  textNumber: number;
  sharedWith: readonly Id[];
  phase: 'loading' | 'ready' | 'failed' | 'gone';
  mayEdit: boolean;
};

export type NoteSource = { id: Id | null; isTrash?: boolean; origin: Origin };

/** These answers change what the user may do. After any other failure the rights stay as they were. */
const ACCESS_LOST = [403, 404, 409];
/** How long a note that the phone has waits for the server before it can be written in. */
const PATIENCE_MS = 5000;
export const isAccessLost = (error: unknown): boolean => ACCESS_LOST.includes(Number(statusOf(error)));

/** The state of one open note. It saves changes by itself; `report` gets the errors of these saves. */
export function createNoteStore(
  { id, isTrash = false, origin }: NoteSource,
  report: (error: unknown) => void,
) {
  const isNew = !id && !isTrash;
  const state = createState<NoteState>({
    id,
    record: null,
    content: { ...EMPTY_CONTENT, title: id ? '' : origin.fallbackTitle },
    textNumber: 0,
    sharedWith: [],
    phase: id ? 'loading' : 'ready',
    mayEdit: isNew,
  });
  const { signIn } = currentSession();
  const saving = createSaving(state, origin, report);
  const loads = onlyLatest();
  /** Whether the user's rights are known, from the server or from the stored copy. A new note is the user's own. */
  let hasRights = isNew;
  let wasEditable = isNew;
  function mayEdit(record: Note | null): boolean {
    const isEditable = !isTrash && !record?.isDeleted && canEditResource(record);
    wasEditable ||= isEditable;
    return isEditable;
  }

  const show = (record: Note, forEditor: Note, isForced = false): Partial<NoteState> => ({
    id: record._id,
    ...saving.mergeServerNote(record, forEditor, isForced),
    sharedWith: record.sharedWith ?? [],
  });

  async function storedCopy(noteId: Id): Promise<Note | null> {
    await hydrateAppDataCache().catch(() => null);
    return newestCopy('note', noteId);
  }

  /** Shows the stored copy with the rights that the user had then. `forEditor` is its version for editors. */
  function makeEditable(stored: Note, forEditor: Note, isForced = false): void {
    hasRights = true;
    state.set({
      ...show(stored, forEditor, isForced),
      record: stored,
      mayEdit: mayEdit(stored),
      phase: 'ready',
    });
  }

  /**
   * Shows the stored copy until the server has answered. Only with `isEditable` can it be edited before `load`
   * has found out the user's rights. A note that was loaded before takes only what is newer in the stored copy.
   */
  async function showStored({ isEditable = false } = {}): Promise<void> {
    const { id: noteId } = state.get();
    const stored = noteId && (await storedCopy(noteId));
    if (!stored) return;
    const forEditor = await withRefusedVersion(stored);
    const { id, phase } = state.get();
    // Meanwhile an answer may have brought a newer copy, or the text may have become another note.
    const isNewest = id === noteId && newestCopy('note', noteId) === stored;
    if (phase === 'ready' && isNewest) state.set(saving.mergeServerNote(stored, forEditor));
    if (phase !== 'loading') return;
    if (isEditable) makeEditable(stored, forEditor);
    else state.set({ ...show(stored, forEditor), record: { ...stored, effectivePermissions: [] } });
  }

  let latest: Promise<void> = Promise.resolve();

  /**
   * Loads the note, and rejects if that fails. Without an answer, the note stays as it was loaded before, or
   * else the stored copy is shown. Of several loads, all wait for the last.
   */
  function load({ isForced = false } = {}): Promise<void> {
    const { id: noteId } = state.get();
    // After another sign-in, it would be read in somebody else's name, and then seem gone to the last letters.
    if (!noteId || signIn.isOver) return Promise.resolve();
    const isNewest = loads.begin();
    // The text may have become another note meanwhile.
    const isWanted = () =>
      isNewest() && !signIn.isOver && serverIdOf(state.get().id ?? '') === serverIdOf(noteId);
    const reading = read(noteId, isForced, isWanted);
    latest = reading;
    return reading.then(() => (isWanted() ? undefined : latest));
  }

  async function read(noteId: Id, isForced: boolean, isWanted: () => boolean): Promise<void> {
    try {
      const answer = await ifSlow(api.getNote(noteId), PATIENCE_MS, (isWaiting) => {
        void showUsable(noteId, () => isWaiting() && isWanted());
      });
      const record = recordOf(answer);
      if (!isWanted()) return;
      cacheNote(record);
      upsertCachedEntity('note', record);
      const forEditor = await withRefusedVersion(record);
      if (!isWanted()) return;
      const rights = hasPermissionMetadata(record) ? record : { ...record, effectivePermissions: [] };
      hasRights = true;
      const isSaving = saving.isUnderWay();
      state.set({
        ...show(record, forEditor, isForced),
        record: rights,
        mayEdit: mayEdit(rights),
        phase: 'ready',
      });
      // During a save, the content stays as it is. So what others have written is read again afterwards.
      if (isSaving && !isForced) {
        void saving.settled().then(() => (isWanted() ? load().catch(() => undefined) : undefined));
      }
    } catch (error) {
      if (!isWanted()) return;
      await fail(noteId, error, isForced);
      throw error;
    }
  }

  async function fail(noteId: Id, error: unknown, isForced: boolean): Promise<void> {
    const { phase } = state.get();
    if (isAccessLost(error)) {
      const isGone = statusOf(error) === 404;
      return state.set({ mayEdit: false, phase: isGone ? 'gone' : phase === 'loading' ? 'failed' : phase });
    }
    if (hasRights && !isForced) return;
    const stored = await storedCopy(noteId);
    if (!stored) return hasRights ? undefined : state.set({ phase: 'failed' });
    makeEditable(stored, await withRefusedVersion(stored), isForced);
  }

  /** If the server doesn't answer, the stored copy is used with its rights, as without a connection. */
  async function showUsable(noteId: Id, isWanted: () => boolean): Promise<void> {
    const stored = hasRights ? null : await storedCopy(noteId);
    const forEditor = stored && (await withRefusedVersion(stored));
    if (stored && forEditor && isWanted() && !hasRights) makeEditable(stored, forEditor);
  }

  /**
   * Loads the note again when what was queued has been sent, since others may have written in it meanwhile, and when
   * the user has resolved a conflict about it. Returns an unsubscribe function.
   */
  function watchQueue(): () => void {
    const stopQueue = subscribeOperationQueue(({ pending, syncing }) => {
      if (pending + syncing === 0 && state.get().record?.syncStatus) load().catch(() => undefined);
    });
    const stopChoices = subscribeChoices((recordId) => {
      const { id: noteId } = state.get();
      if (!noteId || serverIdOf(recordId) !== serverIdOf(noteId)) return;
      saving.forgetRevisions();
      load({ isForced: true }).catch(() => undefined);
    });
    return () => {
      stopQueue();
      stopChoices();
    };
  }

  function apply(change: Partial<NoteContent>): void {
    state.set(({ content }) => ({ content: { ...content, ...change } }));
    saving.changed();
  }

  return {
    isTrash,
    get: state.get,
    subscribe: state.subscribe,
    showStored,
    load,
    /** Applies a change by the user. */
    edit(change: Partial<NoteContent>) {
      if (state.get().mayEdit) apply(change);
    },
    /**
     * Applies a change of the text. `textNumber` tells which text the user saw. The last letters may still be on
     * their way from the editor's page when the right to edit goes.
     */
    editText(richContent: string, textNumber = state.get().textNumber) {
      if (!state.get().mayEdit && !wasEditable) return;
      const before = saving.textToChange(textNumber);
      apply({ richContent, images: imagesAfter(state.get().content.images, before, richContent) });
    },
    /** Applies the server's answer to a call made outside this store. */
    putRecord(record: Note) {
      cacheNote(record);
      upsertCachedEntity('note', record);
      state.set((before) => ({
        record: { ...before.record, ...record },
        sharedWith: record.sharedWith ?? before.sharedWith,
      }));
    },
    /** The people with whom a new note is shared once it is saved. */
    setSharedWith: (sharedWith: readonly Id[]) => state.set({ sharedWith }),
    touched: saving.touched,
    noteId: saving.noteId,
    saveNow: saving.saveNow,
    hasWork: saving.hasWork,
    retry: saving.retry,
    setLeft: saving.setLeft,
    settled: saving.settled,
    drop: saving.drop,
    watchQueue,
  };
}

export type NoteStore = ReturnType<typeof createNoteStore>;
