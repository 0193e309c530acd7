import { editImage } from '@/platform/image-editor';
import type { PickedImage } from '@/platform/image-picker';
import { photoResize } from './photo-size';

const QUALITY = 0.65;

/** A photo in the size in which it is sent, as a data URL; null where the device can't prepare it. */
export async function photoData(photo: PickedImage): Promise<string | null> {
  const { base64 } = await editImage(photo.uri, {
    resize: photoResize(photo),
    quality: QUALITY,
    base64: true,
  });
  return base64 ? `data:image/jpeg;base64,${base64}` : null;
}
