import { useEffect, useRef, useState } from 'react';
import { cancelFileDelete, insertAt, scheduleFileDelete } from '@/data/photo-deletion';
import { useTranslation } from '@/i18n';
import { allowGallery } from '@/platform/pictures/image-picker';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { usePickImages } from '@/ui/image-crop';
import { showImageUndoToast } from '@/ui/image-viewer';
import { hapticFeedback } from '@/ui/widgets';
import { hasNoteBody } from '../rules/content';
import { MAX_NOTE_IMAGES } from '../rules/images';
import { showNote } from '../store/open-notes';
import { type UploadStage, uploadNotePhoto } from '../store/upload';
import type { NoteImage } from './parse-note';
import type { InlineNote } from './useInlineNote';

const QUALITY = 0.6;

/** Adds and removes photos below a task's note. `onEmpty` deletes a note that was created for a photo. */
export function useInlinePhotos(note: InlineNote, readOnly: boolean, onEmpty?: () => void) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const pickImages = usePickImages();
  const [uploading, setUploading] = useState<string | null>(null);
  const takeOfferAway = useRef(() => {});
  useEffect(() => () => takeOfferAway.current(), []);

  const isAdding = useRef(false);

  /** `isNew`: the note was created for this photo, and is deleted if it stays empty. */
  async function add(isNew = false): Promise<void> {
    if (isAdding.current) return;
    isAdding.current = true;
    // An upload may outlast this view. Another store of the note would not know what is written in it meanwhile.
    const leave = showNote(note.store);
    await pickAndUpload(isNew).finally(() => {
      isAdding.current = false;
      leave();
    });
  }

  async function pickAndUpload(isNew: boolean): Promise<void> {
    const discard = () => {
      // Check the current content: the first of several photos may have been added.
      if (isNew && !hasNoteBody(note.store.get().content)) onEmpty?.();
    };
    if (!note.canEdit) {
      if (!readOnly && note.isRich) alert(t('taskLinks.richNoteHint'));
      return;
    }
    const room = MAX_NOTE_IMAGES - note.images.length;
    if (room < 1) return;
    if (!(await allowGallery())) {
      alert(t('blankNote.image.permissionTitle'), t('blankNote.image.permissionMessage'));
      return discard();
    }
    const photos = await pickImages({ quality: QUALITY, limit: room });
    if (photos.length === 0) return discard();
    let stage: UploadStage = 'preparing';
    const reach = (next: UploadStage) => {
      stage = next;
    };
    try {
      for (const photo of photos) {
        setUploading(photo.uri);
        const { url } = await uploadNotePhoto(note.store, photo, t, reach);
        note.changeImages((images) => [...images, { src: url }]);
        await note.store.saveNow();
      }
      hapticFeedback.success();
    } catch (error) {
      alert(t('blankNote.image.addFailed', { stage: t(`blankNote.image.stages.${stage}`) }), error);
      discard();
    } finally {
      setUploading(null);
    }
  }

  async function remove(image: NoteImage): Promise<void> {
    const { src } = image;
    const isSame = (other: NoteImage) => other.src === src;
    const place = note.images.findIndex(isSame);
    note.changeImages((images) => images.filter((other) => !isSame(other)));
    const saved = note.store.saveNow();
    const stillUsed = () => note.store.get().content.richContent.includes(src);
    void scheduleFileDelete(src, { owner: { type: 'note', id: note.store.get().id! }, saved, stillUsed });
    try {
      await saved;
    } catch (error) {
      void cancelFileDelete(src);
      return alert(t('blankNote.errors.autoSaveFailed'), error);
    }
    takeOfferAway.current = showImageUndoToast(toast, t, () => {
      void cancelFileDelete(src);
      note.changeImages((images) => insertAt(images, place, image));
    });
  }

  const askToRemove = (image: NoteImage) =>
    alert(t('taskLinks.removeImage.title'), t('taskLinks.removeImage.message'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('checklistDetail.actions.delete'), style: 'destructive', onPress: () => void remove(image) },
    ]);

  return {
    add,
    askToRemove,
    uploading,
    /** Already true while the user is choosing a photo. */
    isAdding: () => isAdding.current,
  };
}
