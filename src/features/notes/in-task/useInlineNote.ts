import { useEffect, useEffectEvent, useState } from 'react';
import { statusOf } from '@/data/connection/failure';
import type { Id } from '@/data/records';
import { createState } from '@/data/state';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import { IMAGE } from '../html/parse';
import type { NoteStore } from '../store/note-store';
import { noteStore, showNote } from '../store/open-notes';
import { useSaveFailure } from '../useSaveFailure';
import { formattedText, type NoteImage, noteBody, type ParsedNote, parseNote } from './parse-note';

/** A note as the plain field shows it, with the HTML body that it makes. */
type Written = {
  note: ParsedNote;
  body: string;
  /** The body when editing began, or after a later change by others. */
  start: string;
};

/**
 * Returns the typed text as long as the note's body is the HTML made from it: converted back, the markdown
 * could differ from what was typed.
 */
const readNote = (body: string, typed: Written): Written =>
  typed.body === body ? typed : { note: parseNote(body), body, start: body };

type Options = {
  noteId: Id;
  refreshKey: number;
  readOnly: boolean;
  /** Reads the note from the server even if the device has it. */
  isFresh: boolean;
  onMissing?: () => void;
};

/** Makes a note editable in a plain text field. */
export function useInlineNote({ noteId, refreshKey, readOnly, isFresh, onMissing }: Options) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const report = useSaveFailure();
  const [store] = useState((): NoteStore => {
    const fallbackTitle = t('taskLinks.untitledNote');
    return noteStore({ id: noteId, origin: { fallbackTitle } }, report);
  });
  const isKnown = useStore(store, ({ record }) => record !== null);
  const body = useStore(store, ({ content }) => content.richContent);
  const textNumber = useStore(store, (state) => state.textNumber);
  const title = useStore(store, ({ content }) => content.title);
  const hasDrawing = useStore(store, ({ content }) => content.drawingData.length > 0);
  const mayEdit = useStore(store, (note) => note.mayEdit) && !readOnly;
  const [typed] = useState(() => createState<Written>({ note: parseNote(''), body: '', start: '' }));
  const { note, start } = readNote(body, useStore(typed));
  /** The current note, for callbacks that run after the last render. */
  const latest = () => readNote(store.get().content.richContent, typed.get());

  const [firstKey] = useState(refreshKey);
  const load = useEffectEvent(async () => {
    // The task may be worked on at once, and so may its note.
    await store.showStored({ isEditable: true });
    if (!isFresh && refreshKey === firstKey && store.get().record) return;
    try {
      await store.load();
    } catch (error) {
      if (statusOf(error) === 404) onMissing?.();
      else if (!store.get().record) alert(t('blankNote.errors.loadFailed'), error);
    }
  });
  useEffect(() => showNote(store), [store]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of these values reads the note again.
  useEffect(() => void load(), [noteId, refreshKey, isFresh]);

  function write(change: Partial<Pick<ParsedNote, 'text' | 'images'>>) {
    const { note: before, start: begun } = latest();
    const next = { ...before, ...change };
    // A drawing has its room in the empty lines: without these, the photos below would move under it.
    const html = noteBody(next, hasDrawing ? next.emptyLines : '');
    typed.set({ note: next, body: html, start: begun });
    store.touched();
    store.editText(html);
  }

  return {
    store,
    isKnown,
    title,
    text: note.text,
    /**
     * Changes when others have changed the text, which opens a new field with theirs: typing in the old one would
     * undo it. The number tells when they have only taken back what was typed.
     */
    start: `${textNumber} ${start}`,
    images: note.images,
    formatted: note.editable ? formattedText(note) : body.replace(IMAGE, ''),
    canEdit: mayEdit && note.editable,
    /** The note holds more than a plain field can show, such as a table. */
    isRich: isKnown && !note.editable,
    /** Drawn lines show only on the note's own page. */
    hasDrawing,
    /** Call when editing begins: decides whether the text is markdown, until the next call. */
    begin() {
      const { note: before, body: now } = latest();
      typed.set({ note: { ...before, isFormatted: parseNote(now).isFormatted }, body: now, start: now });
      // The note may have been open for long: what is written on an old text would lead to a conflict.
      store.load().catch(() => undefined);
    },
    write: (text: string) => write({ text }),
    /** Changes the photos below the text, and keeps what was typed in the meantime. */
    changeImages: (change: (images: readonly NoteImage[]) => readonly NoteImage[]) =>
      write({ images: change(latest().note.images) }),
    save: () => void store.saveNow().catch(report),
    latestText: () => latest().note.text,
  };
}

export type InlineNote = ReturnType<typeof useInlineNote>;
