import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import { codeOf } from '@/data/connection/failure';
import { CONTENT_FIELDS, type NoteText, TEXTS } from '@/data/content-fields';
import { ApiError } from '@/data/http';
import type { Id, Note } from '@/data/records';
import { cacheNote, rememberRecentNoteCreation } from '@/data/resource-caches';
import { createSaves, type Save } from '@/data/saves';
import { currentSession } from '@/data/session';
import type { State } from '@/data/state';
import { copyName } from '@/data/sync';
import { withRefusedVersion } from '@/data/sync/unsettled';
import { workspaceForCopy } from '@/data/workspaces';
import { currentAppState } from '@/platform/app-state';
import { after } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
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
/** How long a text that can't be backed up at each letter waits for that. */
const BACKUP_DELAY_MS = 400;
const LONG_TEXT = 20_000;

/** Where a new note goes, and what it is called until the user names it. */
export type Origin = { workspaceId?: Id; projectId?: Id; taskId?: Id; fallbackTitle: string };

type NoteSave = Save<Note> & { sent: NoteContent; fields: readonly ContentField[] };

const isWriting = (field: ContentField): field is NoteText => TEXTS.includes(field);
type Typed = NoteText | 'title';
const isTyped = (field: ContentField): field is Typed => field === 'title' || isWriting(field);
const TYPED = CONTENT_FIELDS.note.filter(isTyped);

const only = (content: NoteContent, fields: readonly ContentField[]): Partial<NoteContent> =>
  Object.fromEntries(fields.map((field) => [field, content[field]]));

/**
 * Saves a note automatically, some time after the last change. A save holds only the fields that differ from
 * what the server is known to have, and begins when the previous save has ended.
 */
export function createSaving(state: State<NoteState>, origin: Origin, report: (error: unknown) => void) {
  const session = currentSession();
  const blank = { ...EMPTY_CONTENT, title: origin.fallbackTitle };
  let place: Omit<Origin, 'fallbackTitle'> = origin;
  let saved: NoteContent | null = null;
  /**
   * For the title, each text and the drawing: the newest revision of the note in which the field is as in `saved`.
   * 0 while there is none, as for a new note that the server hasn't answered yet.
   */
  const revisions = Object.fromEntries(TYPED.map((field) => [field, 0])) as Record<Typed, number>;
  /** The texts that one from the server has replaced, by number. The editor may still report changes of them. */
  const replaced: { text: string; revision: number }[] = [];
  let chain: Promise<void> = Promise.resolve();
  let underWay = 0;
  let isLeft = false;
  let isDropped = false;
  let wasTouched = false;
  let cancelTimer = () => {};
  let isBackupDue = false;
  /** What the user knows of failed saves since the last one that succeeded. */
  let told: string | null = null;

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
    // The server may have a save without an answer, so what was taken back since must be so there too.
    if (saves.inFlight()) return true;
    // Empty paragraphs alone don't make a note.
    if (!id)
      return hasNoteBody(content) || changedFields(next, blank).some((field) => field !== 'richContent');
    // It was gone when it was opened: nothing can have been written in it.
    if (!saved) return false;
    return !hasLostText(next) && changedFields(next, saved).length > 0;
  }

  /** If the text disappears though the user never touched the note, the editor has lost it: don't save that. */
  const hasLostText = (next: NoteContent) =>
    !wasTouched && saved !== null && hasNoteBody(saved) && !hasNoteBody(next);

  /** A save in flight may hold a change that was undone since: another save must undo it on the server. */
  const mayHaveWork = () => underWay > 0 || hasWork();

  /** Remembers a server record's revision for its title, text and drawing, where they equal those of `known`. */
  function rememberRevisions(record: Partial<Note>, known: NoteContent) {
    if (typeof record.__v !== 'number') return;
    const theirs = contentOf(record);
    for (const field of TYPED) {
      if (field in record && isSameField(field, theirs, known)) {
        revisions[field] = Math.max(revisions[field], record.__v);
      }
    }
  }

  function forgetRevisions() {
    for (const field of TYPED) revisions[field] = 0;
  }

  function accept(note: Note, sent: NoteContent, fields: readonly ContentField[], isNew: boolean) {
    saved = { ...(saved ?? sent), ...only(sent, fields) };
    told = null;
    rememberRevisions(note, saved);
    if (!session.signIn.isOver) {
      cacheNote(note);
      if (isNew) rememberRecentNoteCreation(note);
      upsertCachedEntity('note', note);
    }
    state.set(({ content, record }) => ({
      id: note._id,
      record: record && { ...record, title: note.title ?? record.title, syncStatus: note.syncStatus },
      content: content.title.trim() ? content : { ...content, title: sent.title },
    }));
  }

  function newNote(): NoteSave {
    const sent = present();
    const { sharedWith } = state.get();
    const { workspaceId, projectId, taskId } = place;
    const body = {
      ...only(sent, CONTENT_FIELDS.note),
      ...(sharedWith.length > 0 ? { sharedWith: [...sharedWith] } : {}),
      ...(projectId ? { projectId, ...(taskId ? { taskId } : {}) } : {}),
    };
    return {
      id: null,
      sent,
      fields: CONTENT_FIELDS.note,
      request: (saving) => api.createNote(body, workspaceId, saving),
    };
  }

  /** What is written on top of the save in flight, or else of the saved note. */
  function written(): NoteSave {
    const { id, sent: before } = saves.inFlight() ?? { id: state.get().id, sent: saved };
    if (!id) return newNote();
    const sent = present();
    const known = before ?? EMPTY_CONTENT;
    const fields = changedFields(sent, known);
    const oldest = (among: readonly Typed[]) => {
      const revision = Math.min(Infinity, ...among.map((field) => revisions[field]));
      return revision < Infinity ? revision : undefined;
    };
    // The texts that it was written on. Of titles, the last one wins, unless it has to wait for a connection.
    const body = { ...only(sent, fields), baseRevision: oldest(fields.filter(isWriting)) };
    const base = { ...only(known, fields), __v: oldest(fields.filter(isTyped)) };
    return { id, sent, fields, request: (saving) => api.updateNote(id, body, { ...saving, base }) };
  }

  const saves = createSaves<Note, NoteSave>('note', session, () => {
    const save = written();
    const isNothing = isDropped || !mayHaveWork() || hasLostText(save.sent) || save.fields.length === 0;
    return isNothing ? null : save;
  });

  const create = (): Promise<void> =>
    saves.send(newNote(), { keepAfter: () => isLeft }, (answer, { sent, fields }) => {
      const record = recordOf(answer);
      state.set(({ sharedWith }) => ({ record, sharedWith: record.sharedWith ?? sharedWith }));
      accept(record, sent, fields, true);
    });

  /** After a failed save: what was typed in a refused text was merged into that text all the same. */
  async function rememberMerged(id: Id, sent: NoteContent, fields: readonly ContentField[]): Promise<void> {
    const refused: Partial<Note> = await withRefusedVersion({ _id: id });
    const isMerged = (field: ContentField) =>
      field in refused && isSameField(field, contentOf(refused), sent);
    if (saved) saved = { ...saved, ...only(sent, fields.filter(isMerged)) };
  }

  async function update(): Promise<void> {
    const known = saved ?? EMPTY_CONTENT;
    const save = saves.inFlight() ?? written();
    const { sent, fields } = save;
    /** Whether others have changed the note, but none of the fields that are saved here. */
    const isElsewhere = (failure: unknown): failure is ApiError => {
      const theirs = failure instanceof ApiError && (failure.serverData as Partial<Note> | undefined);
      return (
        !!theirs &&
        fields.every((field) => !(field in theirs) || isSameField(field, contentOf(theirs), known))
      );
    };
    const keepAfter = (failure: Error) =>
      codeOf(failure) === 'REVISION_CONFLICT' ? !isElsewhere(failure) : isLeft;
    try {
      await saves.send(save, { keepAfter }, (answer, made) =>
        accept(recordOf(answer), made.sent, made.fields, false),
      );
    } catch (error) {
      if (codeOf(error) !== 'REVISION_CONFLICT') {
        await rememberMerged(save.id!, sent, fields);
        throw error;
      }
      if (!isElsewhere(error)) return becomeOwnNote();
      // A note from before a field was added lacks it.
      rememberRevisions({ ...known, ...(error.serverData as Partial<Note>) }, known);
      await update();
    }
  }

  /**
   * Goes on as a new note, since somebody else has changed the text too and no queue keeps this one until the
   * user has chosen, as in a browser's second window.
   */
  async function becomeOwnNote(): Promise<void> {
    const { record } = state.get();
    place = { workspaceId: workspaceForCopy(record?.workspaceId) };
    saved = null;
    forgetRevisions();
    state.set(({ content }) => ({
      id: null,
      sharedWith: [],
      mayEdit: true,
      content: { ...content, title: copyName(content.title || 'Not') },
    }));
    report(new BecameOwnNote());
    await create();
  }

  async function save(): Promise<void> {
    if (!hasWork()) return;
    const { id } = state.get();
    const isOlder = !id || saves.inFlight() !== null;
    await (id ? update() : create());
    // What was written after a new note, or a save without an answer, was first sent.
    if (isOlder && hasWork()) await update();
  }

  /** Each save begins when the one before has ended. */
  function inTurn(work: () => Promise<void>): Promise<void> {
    const done = chain.then(work);
    underWay += 1;
    const end = () => {
      underWay -= 1;
      // Until now, a save might still have had to undo something.
      void saves.backUp();
    };
    chain = done.then(end, end);
    return done;
  }

  /** Saves what isn't saved yet. Rejects with the server's error. */
  function saveNow(): Promise<void> {
    cancelTimer();
    if (underWay > 0) void saves.backUp();
    return inTurn(save);
  }

  function backUpSoon() {
    if (isBackupDue) return;
    isBackupDue = true;
    after(BACKUP_DELAY_MS, () => {
      isBackupDue = false;
      void saves.backUp();
    });
  }

  /** The phone runs no timers of an app in the background, and may end it there. */
  const isInBackground = () => currentAppState() === 'background';

  const saveQuietly = () => void saveNow().catch(fail);

  function fail(error: unknown) {
    const reason = String(error);
    // The screen tells of this as long as it is so.
    if (codeOf(error) === 'TOO_LONG' && !isLeft) return;
    // An open note is saved again when the app comes back, and at each pause in typing.
    if (isLeft || (!isInBackground() && reason !== told)) {
      told = reason;
      report(error);
    }
  }

  return {
    /** Call after each change. Saves the note once no other change has followed for a while. */
    changed() {
      cancelTimer();
      const isQuick = keyValueStore.isQuick && state.get().content.richContent.length < LONG_TEXT;
      if (isQuick) void saves.backUp();
      else backUpSoon();
      if ((isLeft || isInBackground()) && mayHaveWork()) saveQuietly();
      else if (mayHaveWork()) cancelTimer = after(SAVE_DELAY_MS, saveQuietly);
    },
    touched() {
      wasTouched = true;
    },
    saveNow,
    hasWork,
    /** Tries a failed save again. After the note was left, another failure isn't reported. */
    retry: (): Promise<void> =>
      mayHaveWork() ? saveNow().catch((error) => (isLeft ? undefined : fail(error))) : Promise.resolve(),
    /** The id of the note. A new note is created first, even if it is empty. */
    async noteId(): Promise<Id> {
      if (!state.get().id) await inTurn(() => (state.get().id ? Promise.resolve() : create()));
      return state.get().id!;
    },
    /**
     * Applies the server's note and returns the content to show. Fields that the user has changed since the last
     * save stay. With `isForced`, it also replaces a newer version. `forEditor` is the note with what the server
     * refused, and the revision that this was written on.
     */
    mergeServerNote(
      record: Note,
      forEditor: Note,
      isForced = false,
    ): Pick<NoteState, 'content' | 'textNumber'> {
      const theirs = contentOf(forEditor);
      const { content, textNumber } = state.get();
      if (underWay > 0 && !isForced) return { content, textNumber };
      const known = saved;
      const isUnsaved = (field: ContentField) => !!known && !isSameField(field, content, known);
      const isOlder = (field: ContentField) => isWriting(field) && Number(record.__v) < revisions[field];
      // A field that is the same stays as it is: a new text would take the cursor away from the user.
      const isNewer = (field: ContentField) =>
        !isUnsaved(field) && !isSameField(field, theirs, content) && (isForced || !isOlder(field));
      const taken = only(theirs, CONTENT_FIELDS.note.filter(isNewer));
      const isNewText = 'richContent' in taken;
      if (isNewText) {
        const { richContent: text } = known ?? content;
        replaced[textNumber] = { text, revision: revisions.richContent };
      }
      saved = { ...(known ?? theirs), ...taken };
      rememberRevisions(record, saved);
      rememberRevisions(forEditor, saved);
      return { content: { ...content, ...taken }, textNumber: isNewText ? replaced.length : textNumber };
    },
    /**
     * Call before a change of the text with this number. If a newer text has replaced it, the change is saved as
     * one of the older text, so that it doesn't overwrite the newer one. Returns the text before the change.
     */
    textToChange(textNumber: number): string {
      const { content, textNumber: newest } = state.get();
      const older = textNumber === newest ? undefined : replaced[textNumber];
      if (!older || !saved) return content.richContent;
      saved = { ...saved, richContent: older.text };
      revisions.richContent = older.revision;
      state.set({ textNumber });
      return older.text;
    },
    /**
     * Call when the user has chosen a version of the note. What is saved before that version is loaded was written
     * in another one, and must not replace it.
     */
    forgetRevisions,
    /**
     * Call when the note is left, or shown again. After it was left, changes that the server refuses join the
     * queue, and the user gets an error only if the device can't store them. Any later change is saved at once.
     */
    setLeft(left: boolean) {
      // Opened again, it is like a new one, except for what is still to be saved.
      if (isLeft && !left) {
        isDropped = false;
        wasTouched = mayHaveWork();
      }
      isLeft = left;
      if (mayHaveWork()) saveQuietly();
    },
    /** Stops saving, for a note that was deleted, until it is restored and opened again. */
    drop() {
      isDropped = true;
      void saves.backUp();
    },
    isUnderWay: () => underWay > 0,
    settled: () => chain,
  };
}

export class NoRecord extends Error {}

/** Not a failure: the text is now in a note of its own, and the user has to know. */
export class BecameOwnNote extends Error {}

/** The note of an answer, which may wrap it in `data`. */
export function recordOf(answer: unknown): Note {
  const note = ((answer as { data?: Note } | null)?.data ?? answer) as Note | null;
  if (!note?._id) throw new NoRecord();
  return note;
}
