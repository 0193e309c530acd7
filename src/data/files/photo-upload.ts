import { editImage } from '@/platform/pictures/image-editor';
import type { PickedImage } from '@/platform/pictures/image-picker';

const QUALITY = 0.65;
const LONGEST_SIDE = 1280;

/** The size to which a photo is reduced before it is sent; undefined if it is small enough. */
function resizeOf({ width = 0, height = 0 }: Pick<PickedImage, 'width' | 'height'>) {
  if (width >= height && width > LONGEST_SIDE) return { width: LONGEST_SIDE };
  return height > width && height > LONGEST_SIDE ? { height: LONGEST_SIDE } : undefined;
}

/** A photo in the size in which it is sent, as a data URL; null where the device can't prepare it. */
export async function photoData(photo: PickedImage): Promise<string | null> {
  const { base64 } = await editImage(photo.uri, { resize: resizeOf(photo), quality: QUALITY, base64: true });
  return base64 ? `data:image/jpeg;base64,${base64}` : null;
}
