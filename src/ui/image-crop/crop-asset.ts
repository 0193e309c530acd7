import { editImage } from '@/platform/pictures/image-editor';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { coversImage, cutArea, type Edges, type ImageFrame, type Size } from './crop-geometry';

const JPEG_QUALITY = 0.7;

/** The image cut to the box, or `asset` itself if nothing is cut off or the cut fails. */
export async function cropAsset(
  asset: PickedImage,
  frame: ImageFrame,
  image: Size,
  box: Edges,
): Promise<PickedImage> {
  if (coversImage(box, frame)) return asset;
  try {
    const saved = await editImage(asset.uri, {
      crop: cutArea(box, frame, image),
      quality: JPEG_QUALITY,
      base64: Boolean(asset.base64),
    });
    const { base64: _whole, ...rest } = asset;
    const { uri, width, height, base64 } = saved;
    return { ...rest, uri, width, height, ...(base64 ? { base64 } : {}) };
  } catch (error) {
    console.warn('Görsel kırpılamadı:', error instanceof Error ? error.message : error);
    return asset;
  }
}
