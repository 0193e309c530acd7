import { useEffect, useEffectEvent } from 'react';
import { photoLeftFor, takePhotoFor } from '@/data/photo-taking';
import type { State } from '@/data/state';
import { useTranslation } from '@/i18n';
import { readFile } from '@/platform/files/cache-files';
import { allowCamera, allowGallery, type PickedImage } from '@/platform/pictures/image-picker';
import { useAppAlert } from '@/ui/feedback';
import { MAX_PICKED_IMAGES, useImageCrop, usePickImages } from '@/ui/image-crop';
import type { ChatImage } from '../delivery/pending-comment';
import { attachDocument, UnfitDocument } from './attach-document';
import type { Draft } from './drafts';

const PHOTO = { quality: 0.4, base64: true };

const chatImage = async ({ uri, base64 }: PickedImage): Promise<ChatImage> => ({
  uri,
  base64: base64 || (await readFile(uri)),
});

/** Adds pictures and a document to the draft of this place. */
export function useAttachments(draft: State<Draft>, place: string) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const pickFromGallery = usePickImages();
  const crop = useImageCrop();

  const addImages = async (picked: PickedImage[]) => {
    const added = await Promise.all(picked.map(chatImage));
    draft.set(({ images }) => ({ images: [...images, ...added].slice(0, MAX_PICKED_IMAGES) }));
  };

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
      if (photo) await addImages([photo]);
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: each place may have a photo.
  useEffect(() => void takeLeftPhoto(), [place]);

  return {
    pickImage: explaining(async () => {
      if (!(await allowGallery())) return;
      const limit = MAX_PICKED_IMAGES - draft.get().images.length;
      await addImages(await pickFromGallery({ ...PHOTO, limit }));
    }),
    takePhoto: explaining(async () => {
      if (!(await allowCamera())) return;
      const photo = await takePhotoFor(place, PHOTO);
      const cropped = photo && (await crop?.(photo));
      if (cropped) await addImages([cropped]);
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
