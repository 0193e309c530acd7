import type { TFunction } from 'i18next';
import { api } from '@/data/api';
import { resolveFileUrl } from '@/data/files/file-references';
import { photoData } from '@/data/files/photo-upload';
import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import { now } from '@/platform/clock';
import type { PickedImage } from '@/platform/pictures/image-picker';
import type { NoteStore } from './note-store';

/** The current step, for the error message if it fails. */
export type UploadStage = 'preparing' | 'savingNote' | 'uploading';

/** Stores a photo with its note. A new note is saved first, since a photo is stored under its note's id. */
export async function uploadNotePhoto(
  store: NoteStore,
  photo: PickedImage,
  t: TFunction,
  reach: (stage: UploadStage) => void,
): Promise<{ id: Id; url: string; data: string }> {
  reach('savingNote');
  const noteId = serverIdOf(await store.noteId());
  reach('preparing');
  const data = await photoData(photo);
  if (!data) throw new Error(t('blankNote.image.dataFailed'));
  reach('uploading');
  const file = await api.uploadFile({
    taskId: `note:${noteId}`,
    name: `note-${noteId}-${now()}.jpg`,
    type: 'image/jpeg',
    data,
  });
  const url = file._id ? resolveFileUrl(`/api/files/${file._id}`) : null;
  if (!url) throw new Error(t('blankNote.image.addressFailed'));
  return { id: String(file._id), url, data: file.data || data };
}
