import { useEffect, useEffectEvent } from 'react';
import { photoLeftFor, takePhotoFor } from '@/data/photo-taking';
import type { State } from '@/data/state';
import { useTranslation } from '@/i18n';
import { editImage } from '@/platform/pictures/image-editor';
import { allowCamera, allowGallery, type PickedImage } from '@/platform/pictures/image-picker';
import { useAppAlert } from '@/ui/feedback';
import { MAX_PICKED_IMAGES, useImageCrop, usePickImages } from '@/ui/image-crop';
import type { ChatImage } from '../delivery/pending-comment';
import { attachDocument, UnfitDocument } from './attach-document';
import type { Draft } from './drafts';

const PHOTO = { quality: 0.4, base64: true };

async function chatImage(picked: PickedImage): Promise<ChatImage> {
  const { uri, base64 } = picked.base64 ? picked : await editImage(picked.uri, PHOTO);
  return { uri, base64: base64! };
}

/**
 * Adds pictures to a draft. One that can't be read doesn't keep the others out. They are prepared one after
 * another: several large ones at once may need more memory than there is.
 */
async function addImages(draft: State<Draft>, picked: PickedImage[]): Promise<void> {
  let failure: unknown;
  for (const each of picked) {
    try {
      const image = await chatImage(each);
      draft.set(({ images }) => ({ images: [...images, image].slice(0, MAX_PICKED_IMAGES) }));
    } catch (error) {
      failure = error;
    }
  }
  if (failure) throw failure;
}

/** Adds pictures and a document to the draft of this place. */
export function useAttachments(draft: State<Draft>, place: string) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const pickFromGallery = usePickImages();
  const crop = useImageCrop();

  /** Wraps `attach`: if it fails, an alert says why. */
  const explaining = (attach: () => Promise<void>) => async () => {
    try {
      await attach();
    } catch (error) {
      const reason = error instanceof UnfitDocument ? error.reason : 'readFailed';
      if (reason === 'readFailed') console.warn('Dosya okunamadı:', (error as Error).message);
      showAlert(t('chatFile.errorTitle'), t(`chatFile.${reason}`));
    }
  };

  const takeLeftPhoto = useEffectEvent(
    explaining(async () => {
      const photo = await photoLeftFor(place, PHOTO);
      if (photo) await addImages(draft, [photo]);
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: each place may have a photo.
  useEffect(() => void takeLeftPhoto(), [place]);

  return {
    pickImage: explaining(async () => {
      if (!(await allowGallery())) return;
      const limit = MAX_PICKED_IMAGES - draft.get().images.length;
      await addImages(draft, await pickFromGallery({ ...PHOTO, limit }));
    }),
    takePhoto: explaining(async () => {
      if (!(await allowCamera())) return;
      const photo = await takePhotoFor(place, PHOTO);
      const cropped = photo && (await crop?.(photo));
      if (cropped) await addImages(draft, [cropped]);
    }),
    pickFile: explaining(async () => {
      const document = await attachDocument(t('chatInput.fileFallbackName'));
      if (document) draft.set({ document });
    }),
    removeImage: (uri: string) =>
      draft.set(({ images }) => ({ images: images.filter((image) => image.uri !== uri) })),
    removeFile: () => draft.set({ document: null }),
  };
}
