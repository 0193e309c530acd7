import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { statusOf } from '@/data/connection/failure';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useStore } from '@/ui/hooks/useStore';
import { imagesAfter } from '../rules/images';
import type { NoteStore } from '../store/note-store';
import { noteStore, showNote } from '../store/open-notes';
import { useSaveFailure } from '../useSaveFailure';
import { type NoteImage, noteBody, parseNote } from './parse-note';

type Options = {
  noteId: Id;
  refreshKey: number;
  readOnly: boolean;
  /** A folded note is read from the server only if the device lacks it, or others have changed it. */
  isFresh: boolean;
  onMissing?: () => void;
};

/** The note as one writes it in a plain field. */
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
  const title = useStore(store, ({ content }) => content.title);
  const mayEdit = useStore(store, (note) => note.mayEdit) && !readOnly;
  /** What was typed, as long as the note says just that: markdown doesn't come back letter by letter. */
  const [typed, setTyped] = useState({ text: '', body: '' });
  const parsed = parseNote(body);
  const text = typed.body === body ? typed.text : parsed.text;

  const [firstKey] = useState(refreshKey);
  const load = useEffectEvent(async () => {
    await store.showStored();
    if (!isFresh && refreshKey === firstKey && store.get().record) return;
    try {
      await store.load();
    } catch (error) {
      if (statusOf(error) === 404) onMissing?.();
      else if (!store.get().record) alert(t('blankNote.errors.loadFailed'), error);
    }
  });
  useEffect(() => showNote(store), [store]);
  useOnLeaving((isGone) => {
    if (!isGone) void store.saveNow().catch(() => undefined);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these say when to read anew.
  useEffect(() => void load(), [noteId, refreshKey, isFresh]);

  function write(
    next: string,
    images: readonly NoteImage[] = parseNote(store.get().content.richContent).images,
  ) {
    const { content } = store.get();
    const html = noteBody(next, images);
    setTyped({ text: next, body: html });
    store.touched();
    store.edit({ richContent: html, images: imagesAfter(content.images, content.richContent, html) });
  }

  const latestText = useRef(text);
  useEffect(() => {
    latestText.current = text;
  });
  return {
    store,
    isKnown,
    title,
    body,
    text,
    images: parsed.images,
    canEdit: mayEdit && parsed.editable,
    /** Formatted in a way that a plain field can't show. */
    isRich: isKnown && !parsed.editable,
    write,
    /** Changes the photos below the text, whatever is typed meanwhile. */
    changeImages: (change: (images: readonly NoteImage[]) => readonly NoteImage[]) =>
      write(latestText.current, change(parseNote(store.get().content.richContent).images)),
    save: () => void store.saveNow().catch(report),
    latestText: () => latestText.current,
  };
}

export type InlineNote = ReturnType<typeof useInlineNote>;
