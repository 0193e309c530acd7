import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import { codeOf } from '@/data/connection/failure';
import { ApiError } from '@/data/http';
import { newOperationId } from '@/data/offline';
import type { Id, Note } from '@/data/records';
import { cacheNote, rememberRecentNoteCreation } from '@/data/resource-caches';
import type { State } from '@/data/state';
import { after } from '@/platform/clock';
import {
  type ContentField,
  changedFields,
  contentOf,
  EMPTY_CONTENT,
  hasNoteBody,
  isSameField,
  type NoteContent,
  normalizeEditorHtml,
} from '../rules/content';
import type { NoteState } from './note-store';

const SAVE_DELAY_MS = 700;

/** Where a new note goes, and what it is called until the user names it. */
export type Origin = { workspaceId?: Id; projectId?: Id; taskId?: Id; fallbackTitle: string };

const WRITING = ['richContent', 'drawingData'] as const;
type Writing = (typeof WRITING)[number];
const isWriting = (field: ContentField): field is Writing => WRITING.includes(field as Writing);

const only = (content: NoteContent, fields: readonly ContentField[]): Partial<Note> =>
  Object.fromEntries(fields.map((field) => [field, content[field]]));

/**
 * Saves a note by itself, some time after the last change. A save holds only what the user has changed, and
 * begins when the one before has ended. So what counts is the difference to what the server is known to have.
 */
export function createSaving(state: State<NoteState>, origin: Origin, report: (error: unknown) => void) {
  let saved: NoteContent | null = null;
  /** The revision up to which the server's text and drawing are known. */
  const revisions: Partial<Record<Writing, number>> = {};
  let chain: Promise<void> = Promise.resolve();
  let underWay = 0;
  let isLeft = false;
  let isDropped = false;
  let wasTouched = false;
  let cancelTimer = () => {};
  let tellOfLateWork = () => {};

  /** What would be saved now. */
  function present(): NoteContent {
    const { content } = state.get();
    const isNamed = saved?.title.trim() !== '';
    const title = content.title.trim() || (isNamed ? origin.fallbackTitle : '');
    return {
      ...content,
      title: contentOf({ title }).title,
      richContent: normalizeEditorHtml(content.richContent),
    };
  }

  function hasWork(): boolean {
    const { id, content, phase } = state.get();
    if (isDropped || phase === 'loading' || phase === 'failed') return false;
    const next = present();
    if (!id) return hasNoteBody(content) || next.title !== origin.fallbackTitle;
    if (!saved) return true;
    // An editor that loses its text is no reason to lose it here: someone must have been at it.
    if (!wasTouched && hasNoteBody(saved) && !hasNoteBody(next)) return false;
    return changedFields(next, saved).length > 0;
  }

  /** While a save is under way, a change that was taken back may still have to follow it. */
  const mayHaveWork = () => underWay > 0 || hasWork();

  /** Learns how far the server's text and drawing are known from a record that it has sent. */
  function rememberRevisions(record: Partial<Note>, base: NoteContent) {
    if (typeof record.__v !== 'number') return;
    const theirs = contentOf(record);
    for (const field of WRITING) {
      if (field in record && isSameField(field, theirs, base)) revisions[field] = record.__v;
    }
  }

  function accept(note: Note, sent: NoteContent, fields: readonly ContentField[], isNew: boolean) {
    saved = { ...(saved ?? sent), ...(only(sent, fields) as Partial<NoteContent>) };
    rememberRevisions(note, saved);
    cacheNote(note);
    if (isNew) rememberRecentNoteCreation(note);
    upsertCachedEntity('note', note);
    state.set(({ content, record }) => ({
      id: note._id,
      isTooLong: false,
      record: record && { ...record, title: note.title ?? record.title },
      content: content.title.trim() ? content : { ...content, title: sent.title },
    }));
  }

  /** A new note as it was first sent. Without an answer it is sent again just so, or there might be two. */
  let begun: { sent: NoteContent; fields: Partial<Note>; idempotencyKey: string } | null = null;

  function begin() {
    const sent = present();
    const { sharedWith } = state.get();
    const { projectId, taskId } = origin;
    const fields = {
      ...(only(sent, ['title', 'richContent', 'drawingData', 'images']) as Partial<Note>),
      ...(sharedWith.length > 0 ? { sharedWith: [...sharedWith] } : {}),
      ...(projectId ? { projectId, ...(taskId ? { taskId } : {}) } : {}),
    };
    return { sent, fields, idempotencyKey: newOperationId() };
  }

  async function create(): Promise<void> {
    begun ??= begin();
    const { sent, fields, idempotencyKey } = begun;
    const saving = { idempotencyKey, keepAfter: () => isLeft };
    const answer = await api.createNote(fields, origin.workspaceId, saving).catch((error) => {
      if (error instanceof ApiError) begun = null;
      throw error;
    });
    const record = recordOf(answer);
    begun = null;
    state.set(({ sharedWith }) => ({ record, sharedWith: record.sharedWith ?? sharedWith }));
    accept(record, sent, ['title', 'richContent', 'drawingData', 'images'], true);
  }

  async function update(id: Id, sent: NoteContent, known: NoteContent): Promise<void> {
    const fields = changedFields(sent, known);
    const base = only(known, fields);
    const written = fields.filter(isWriting).map((field) => revisions[field] ?? Infinity);
    const baseRevision = Math.min(Infinity, ...written);
    /** Somebody has changed the note, but nothing of what is saved here. */
    const isElsewhere = (failure: unknown): failure is ApiError => {
      const theirs = failure instanceof ApiError && (failure.serverData as Partial<Note> | undefined);
      return (
        !!theirs &&
        fields.every((field) => !(field in theirs) || isSameField(field, contentOf(theirs), known))
      );
    };
    try {
      const body = { ...only(sent, fields), ...(baseRevision < Infinity ? { baseRevision } : {}) };
      const note = await api.updateNote(id, body, {
        base,
        keepAfter: (failure) => (codeOf(failure) === 'REVISION_CONFLICT' ? !isElsewhere(failure) : isLeft),
      });
      accept(recordOf(note), sent, fields, false);
    } catch (error) {
      if (codeOf(error) !== 'REVISION_CONFLICT' || !isElsewhere(error)) throw error;
      rememberRevisions(error.serverData as Partial<Note>, known);
      await update(id, sent, known);
    }
  }

  async function save(): Promise<void> {
    if (!hasWork()) return;
    if (!state.get().id) await create();
    // Of a new note, what was written since it was first sent.
    if (hasWork()) await update(state.get().id!, present(), saved ?? EMPTY_CONTENT);
  }

  function inTurn(work: () => Promise<void>): Promise<void> {
    underWay += 1;
    const done = chain.then(work);
    chain = done
      .catch(() => undefined)
      .then(() => {
        underWay -= 1;
      });
    return done;
  }

  /** Saves what isn't saved yet. Fails with what the server says. */
  function saveNow(): Promise<void> {
    cancelTimer();
    return inTurn(save);
  }

  const saveQuietly = () => void saveNow().catch(fail);

  function fail(error: unknown) {
    if (codeOf(error) === 'TOO_LONG' && !isLeft) state.set({ isTooLong: true });
    else report(error);
  }

  return {
    /** Something was changed: it is saved once nothing more follows for a while. */
    changed() {
      cancelTimer();
      if (isLeft && hasWork()) {
        saveQuietly();
        tellOfLateWork();
      } else if (mayHaveWork()) cancelTimer = after(SAVE_DELAY_MS, saveQuietly);
      // What was too long has been taken back.
      else if (state.get().isTooLong) state.set({ isTooLong: false });
    },
    touched() {
      wasTouched = true;
    },
    saveNow,
    hasWork,
    /** Saves what could not be saved before. Whoever has left the note was told of it then. */
    retry: (): Promise<void> =>
      hasWork() ? saveNow().catch((error) => (isLeft ? undefined : fail(error))) : Promise.resolve(),
    /** The id of the note; a new one is made, be it empty. */
    async noteId(): Promise<Id> {
      if (!state.get().id) await inTurn(() => (state.get().id ? Promise.resolve() : create()));
      return state.get().id!;
    },
    /** Takes over what the server has, but for what the user has changed meanwhile. Gives what is to be shown. */
    mergeServerNote(record: Note, isForced = false): NoteContent {
      const theirs = contentOf(record);
      const { content } = state.get();
      if (underWay > 0 && !isForced) return content;
      const known = saved;
      const isNewer = (field: ContentField) =>
        isForced ||
        !known ||
        (isSameField(field, content, known) &&
          !(isWriting(field) && Number(record.__v) < (revisions[field] ?? 0)));
      const fresh = (Object.keys(theirs) as ContentField[]).filter(isNewer);
      const taken = only(theirs, fresh) as Partial<NoteContent>;
      saved = { ...(known ?? theirs), ...taken };
      for (const field of fresh.filter(isWriting)) revisions[field] = record.__v;
      return { ...content, ...taken };
    },
    /**
     * Shown again, or left: then what the server refuses joins the queue, and the person is told only if the device
     * can't keep it. What still changes then is saved at once, and `onLateWork` called.
     */
    setLeft(left: boolean, onLateWork = () => {}) {
      isLeft = left;
      tellOfLateWork = onLateWork;
      if (mayHaveWork()) saveQuietly();
    },
    /** Nothing of the note is saved any more. */
    drop() {
      isDropped = true;
    },
    settled: () => chain,
  };
}

export class NoRecord extends Error {}

/** The note of an answer, which may wrap it in `data`. */
export function recordOf(answer: unknown): Note {
  const note = ((answer as { data?: Note } | null)?.data ?? answer) as Note | null;
  if (!note?._id) throw new NoRecord();
  return note;
}
