import { chooseImages, type PickedImage, type PickOptions } from '@/platform/pictures/image-picker';

export const MAX_PICKED_IMAGES = 3;

export type CropImage = (asset: PickedImage | null | undefined) => Promise<PickedImage | null>;

const hasAddress = (image: Partial<PickedImage> | null | undefined): boolean =>
  typeof image?.uri === 'string' && image.uri !== '';

/** Images from the gallery; a single one passes the crop screen first. */
export async function pickImages(
  { limit = MAX_PICKED_IMAGES, ...options }: PickOptions & { limit?: number },
  crop: CropImage,
): Promise<PickedImage[]> {
  const most = Math.min(MAX_PICKED_IMAGES, limit);
  if (most < 1) return [];

  const chosen = (await chooseImages(most, options)).slice(0, most);
  const images = chosen.filter(hasAddress);
  if (images.length < chosen.length) {
    const fields = chosen.filter((image) => !hasAddress(image)).map((image) => Object.keys(image ?? {}));
    console.warn('Galeriden adressiz görsel döndü:', fields);
  }

  const [only, ...others] = images;
  if (!only || others.length > 0) return images;
  const cropped = await crop(only);
  if (!cropped) return [];
  return [hasAddress(cropped) ? cropped : only];
}
