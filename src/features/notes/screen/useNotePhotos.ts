import { type RefObject, useEffect, useRef, useState } from 'react';
import { codeOf } from '@/data/connection/failure';
import { resolveFileUrl } from '@/data/files/file-references';
import { fetchImageAsDataUrl } from '@/data/files/image-data';
import { cancelFileDelete, scheduleFileDelete, serverFileIdOf } from '@/data/photo-deletion';
import type { Id } from '@/data/records';
import { getToken } from '@/data/session';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { measureImage } from '@/platform/pictures/image-editor';
import { allowGallery, type PickedImage } from '@/platform/pictures/image-picker';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import { usePickImages } from '@/ui/image-crop';
import { showImageUndoToast } from '@/ui/image-viewer';
import { hapticFeedback } from '@/ui/widgets';
import { followBlock } from '../drawing/strokes';
import type { RichNoteEditorRef } from '../editor/RichNoteEditor';
import type { ImagePreviewMap, PastedPicture } from '../page/messages';
import { MAX_NOTE_IMAGES } from '../rules/images';
import type { NoteStore } from '../store/note-store';
import { showNote } from '../store/open-notes';
import { type UploadStage, uploadNotePhoto } from '../store/upload';
import { setPhoto, shownTextOf, textWith } from './new-pictures';

type Reach = (stage: UploadStage) => void;
/** `source` names the picture in the text until it is a photo. */
type NewPicture = { source: string; read: () => Promise<PickedImage> };

const QUALITY = 0.6;
/** How long a photo outlives its removal: the editor's undo brings it back as long as the note is open. */
const DAY_MS = 24 * 3_600_000;
const NO_PREVIEWS: ImagePreviewMap = {};

const previewsOf = (id: Id, data: string): ImagePreviewMap => ({
  [resolveFileUrl(`/api/files/${id}`)!]: data,
  [id]: data,
});

/** Adds photos to a note, and removes them. */
export function useNotePhotos(
  store: NoteStore,
  noteId: Id | null,
  editor: RefObject<RichNoteEditorRef | null>,
) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const pickImages = usePickImages();
  const [isUploading, setUploading] = useState(false);
  const [previews, setPreviews] = useState(NO_PREVIEWS);
  const shown = useStore(shownTextOf(store));
  const saved = useStore(store, ({ content }) => content.richContent);

  const isLeft = useRef(false);
  const takeOfferAway = useRef(() => {});
  useEffect(() => {
    isLeft.current = false;
    return () => {
      isLeft.current = true;
      takeOfferAway.current();
      // As long as pictures are being stored, the store doesn't know that the note was left.
      if (shownTextOf(store).get().text) void store.retry();
    };
  }, [store]);

  /** Stores one picture, which is in the text already. False if it was removed from there meanwhile. */
  async function upload(source: string, photo: PickedImage, reach: Reach): Promise<boolean> {
    const { id, url, data } = await uploadNotePhoto(store, photo, t, reach);
    setPreviews((before) => ({ ...before, ...previewsOf(id, data) }));
    // The device keeps only what it has fetched. The note may next be opened without a connection.
    void getToken()
      .then((token) => fetchImageAsDataUrl(url, token))
      .catch(() => undefined);
    // Others may have changed the note since it was left, or removed it.
    if (isLeft.current) await store.load().catch(() => undefined);
    setPhoto(store, source, url);
    const { richContent, drawingData } = store.get().content;
    const isThere = richContent.includes(url);
    if (!isThere || !store.hasWork()) {
      void scheduleFileDelete(url, { owner: { type: 'note', id: store.get().id! }, delayMs: DAY_MS });
      // The whole note was deleted meanwhile.
      if (isThere) throw new Error(t('blankNote.image.dataFailed'));
      return false;
    }
    store.edit({ drawingData: followBlock(drawingData, `img:${source}`, `img:${id}`) });
    // Each moment until it is saved, others may write in the text that it builds on.
    if (isLeft.current) void store.retry();
    return true;
  }

  /** Stores pictures one after the other, each whether or not the others can be stored. Tells how it ended. */
  async function uploadAll(pictures: readonly NewPicture[], warn: typeof alert): Promise<void> {
    let stage: UploadStage = 'preparing';
    const reach = (next: UploadStage) => {
      stage = next;
    };
    const failures: { error: unknown; stage: UploadStage }[] = [];
    let isAdded = false;
    for (const { source } of pictures) setPhoto(store, source, '');
    setUploading(true);
    // A note that is opened again meanwhile gets the same store, and shows them.
    const leave = showNote(store);
    for (const { source, read } of pictures) {
      reach('preparing');
      await read()
        .then(async (photo) => {
          if (await upload(source, photo, reach)) isAdded = true;
        })
        .catch((error) => {
          failures.push({ error, stage });
          setPhoto(store, source, null);
        });
    }
    leave();
    setUploading(false);
    const [failure] = failures;
    if (!failure) {
      if (isAdded) toast(t('blankNote.image.added'));
    } else if (codeOf(failure.error) === 'LINKED_RESOURCE_LIMIT')
      warn(t('taskLinks.limit.title'), t('taskLinks.limit.note'));
    else {
      const title = t('blankNote.image.addFailed', { stage: t(`blankNote.image.stages.${failure.stage}`) });
      warn(title, failure.error);
    }
  }

  async function add(): Promise<void> {
    if (!(await allowGallery())) {
      return alert(t('blankNote.image.permissionTitle'), t('blankNote.image.permissionMessage'));
    }
    const photos = await pickImages({ quality: QUALITY });
    if (photos.length === 0) return;
    const time = now();
    const pictures = photos.map((photo, i) => ({ source: `pasted:${time}${i}`, read: async () => photo }));
    // They get their places at once: later the caret may be within a word.
    for (const { source } of pictures) editor.current?.insertImage(source);
    await uploadAll(pictures, alert);
  }

  /** An alert would take the keyboard from somebody who is writing on. */
  const warnWriter: typeof alert = (title, reason) => {
    if (isLeft.current) alert(title, reason);
    else toast(title, reason, { icon: 'alert-circle', duration: 5000 });
  };

  const paste = (pictures: readonly PastedPicture[]): Promise<void> =>
    uploadAll(
      pictures.map(({ source, content }) => ({
        source,
        async read() {
          const isFull = store.get().content.images.length >= MAX_NOTE_IMAGES;
          if (isFull) throw new Error(t('blankNote.image.dataFailed'));
          return { uri: content, ...(await measureImage(content).catch(() => null)) };
        },
      })),
      warnWriter,
    );

  function remove(opened: string) {
    // It may have become a photo since it was opened.
    const source = shownTextOf(store).get().pictures[opened] || opened;
    editor.current?.removeImage(source);
    hapticFeedback.success();
    const fileId = serverFileIdOf(source);
    const stillUsed = () => !!fileId && store.get().content.richContent.includes(fileId);
    const owner = { type: 'note', id: String(noteId) } as const;
    void scheduleFileDelete(source, { owner, delayMs: DAY_MS, stillUsed });
    takeOfferAway.current = showImageUndoToast(toast, t, () => {
      void cancelFileDelete(source);
      editor.current?.restoreImage(source);
    });
  }

  const askToRemove = (source: string, closeView: () => void) =>
    alert(t('taskLinks.removeImage.title'), t('taskLinks.removeImage.message'), [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t('checklistDetail.actions.delete'),
        style: 'destructive',
        onPress: () => {
          closeView();
          remove(source);
        },
      },
    ]);

  return {
    add,
    paste,
    askToRemove,
    isUploading,
    previews,
    /** The text with the pictures that aren't stored yet. */
    text: textWith(saved, shown),
    newPictures: shown.pictures,
  };
}
