import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import { Image } from 'react-native';

export type ImageSize = { width: number; height: number };
export type ImageArea = { x: number; y: number; width: number; height: number };
export type SavedImage = ImageSize & { uri: string; base64?: string };

export type ImageEdit = {
  crop?: ImageArea;
  /** If only one side is given, the image keeps its proportions. */
  resize?: Partial<ImageSize>;
  /** JPEG quality, from 0 to 1. */
  quality: number;
  base64?: boolean;
};

/** The size of an image file as it is seen, with the camera's rotation applied. */
export const measureImage = (uri: string): Promise<ImageSize> =>
  new Promise((resolve, reject) => {
    Image.getSize(uri, (width, height) => resolve({ width, height }), reject);
  });

/** Writes an edited copy of an image file as JPEG. Transparent parts become black: the library can't fill them. */
export async function editImage(
  uri: string,
  { crop, resize, quality, base64 }: ImageEdit,
): Promise<SavedImage> {
  // Read the photo in the size that is wanted: in full size, it may need more memory than the phone gives.
  const largest = crop ? {} : { maxWidth: resize?.width, maxHeight: resize?.height };
  const context = ImageManipulator.manipulate(uri, largest);
  let image: ImageRef | undefined;
  try {
    if (crop) {
      const { x, y, width, height } = crop;
      context.crop({ originX: x, originY: y, width, height });
    }
    if (resize) context.resize(resize);
    image = await context.renderAsync();
    return await image.saveAsync({ format: SaveFormat.JPEG, compress: quality, base64 });
  } finally {
    image?.release();
    context.release();
  }
}
