import { type RefObject, useEffect, useRef, useState } from 'react';
import { api } from '@/data/api';
import { codeOf } from '@/data/connection/failure';
import { resolveFileUrl } from '@/data/files/file-references';
import { cancelFileDelete, scheduleFileDelete, serverFileIdOf } from '@/data/photo-deletion';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { measureImage } from '@/platform/pictures/image-editor';
import { allowGallery, type PickedImage } from '@/platform/pictures/image-picker';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePickImages } from '@/ui/image-crop';
import { showImageUndoToast } from '@/ui/image-viewer';
import { hapticFeedback } from '@/ui/widgets';
import { followBlock } from '../drawing/strokes';
import type { RichNoteEditorRef } from '../editor/RichNoteEditor';
import type { ImagePreviewMap, PastedPicture } from '../page/messages';
import { MAX_NOTE_IMAGES } from '../rules/images';
import type { NoteStore } from '../store/note-store';
import { type UploadStage, uploadNotePhoto } from '../store/upload';

type Reach = (stage: UploadStage) => void;

const QUALITY = 0.6;
const NO_PREVIEWS: ImagePreviewMap = {};

const previewsOf = (id: Id, data: string): ImagePreviewMap => ({
  [resolveFileUrl(`/api/files/${id}`)!]: data,
  [id]: data,
});

async function readPreviews(noteId: Id): Promise<ImagePreviewMap> {
  const files = await api.getFiles(`note:${noteId}`, { optional: true });
  const previews = files.map(({ _id, data }) => (_id && data ? previewsOf(String(_id), data) : {}));
  return Object.assign({}, ...previews);
}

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
  const [added, setAdded] = useState(NO_PREVIEWS);
  const { data: stored, error } = useLoad(() => readPreviews(noteId!), {
    of: String(noteId),
    when: noteId !== null,
  });

  const isReading = noteId !== null && !stored && !error;
  const previews = isReading ? null : { ...stored, ...added };

  const isLeft = useRef(false);
  const takeOfferAway = useRef(() => {});
  useEffect(() => {
    isLeft.current = false;
    return () => {
      isLeft.current = true;
      takeOfferAway.current();
    };
  }, []);

  async function upload(photo: PickedImage, reach: Reach): Promise<{ id: Id; url: string; data: string }> {
    const { id, url, data } = await uploadNotePhoto(store, photo, t, reach);
    // The user has left the note, so the photo can't be put into its text any more.
    if (isLeft.current) {
      void scheduleFileDelete(url, { owner: { type: 'note', id: store.get().id! }, delayMs: 0 });
      throw new Error(t('blankNote.image.dataFailed'));
    }
    setAdded((previews) => ({ ...previews, ...previewsOf(id, data) }));
    return { id, url, data };
  }

  /** Tells the user how it ended. */
  async function run(work: (reach: Reach) => Promise<void>, warn: typeof alert = alert): Promise<void> {
    let stage: UploadStage = 'preparing';
    const reach = (next: UploadStage) => {
      stage = next;
    };
    const tell = (failure: unknown) => {
      if (codeOf(failure) === 'LINKED_RESOURCE_LIMIT') {
        warn(t('taskLinks.limit.title'), t('taskLinks.limit.note'));
      } else {
        warn(t('blankNote.image.addFailed', { stage: t(`blankNote.image.stages.${stage}`) }), failure);
      }
    };
    setUploading(true);
    await work(reach)
      .then(() => toast(t('blankNote.image.added')), tell)
      .finally(() => setUploading(false));
  }

  async function add(): Promise<void> {
    if (!(await allowGallery())) {
      return alert(t('blankNote.image.permissionTitle'), t('blankNote.image.permissionMessage'));
    }
    const photos = await pickImages({ quality: QUALITY });
    if (photos.length === 0) return;
    await run(async (reach) => {
      for (const photo of photos) {
        const { url, data } = await upload(photo, reach);
        editor.current?.insertImage(url, data);
      }
    });
  }

  async function keep({ source, content }: PastedPicture, reach: Reach): Promise<void> {
    reach('preparing');
    const isFull = store.get().content.images.length >= MAX_NOTE_IMAGES;
    if (isLeft.current || isFull) throw new Error(t('blankNote.image.dataFailed'));
    const size = await measureImage(content).catch(() => null);
    const { id, url, data } = await upload({ uri: content, ...size }, reach);
    editor.current?.settlePicture(source, url, data);
    const { drawingData } = store.get().content;
    store.edit({ drawingData: followBlock(drawingData, `img:${source}`, `img:${id}`) });
  }

  /** An alert would take the keyboard from somebody who is writing on. */
  const warnWriter: typeof alert = (title, reason) => {
    if (isLeft.current) alert(title, reason);
    else toast(title, reason, { icon: 'alert-circle', duration: 5000 });
  };

  /** Stores pasted pictures as photos, each whether or not the others can be stored. */
  const paste = (pictures: readonly PastedPicture[]): Promise<void> =>
    run(async (reach) => {
      const failures: unknown[] = [];
      for (const picture of pictures) {
        await keep(picture, reach).catch((failure) => {
          failures.push(failure);
          editor.current?.settlePicture(picture.source, null);
        });
      }
      if (failures.length > 0) throw failures[0];
    }, warnWriter);

  function remove(source: string) {
    editor.current?.removeImage(source);
    hapticFeedback.success();
    const fileId = serverFileIdOf(source);
    const stillUsed = () => !!fileId && store.get().content.richContent.includes(fileId);
    void scheduleFileDelete(source, { owner: { type: 'note', id: String(noteId) }, stillUsed });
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

  return { add, paste, askToRemove, isUploading, previews };
}
