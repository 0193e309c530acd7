import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { Image } from 'react-native';

export type ImageSize = { width: number; height: number };
export type ImageArea = { x: number; y: number; width: number; height: number };
export type SavedImage = ImageSize & { uri: string; base64?: string };

export type ImageEdit = {
  crop?: ImageArea;
  /** With one side given, the other follows. */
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

/** Writes an edited copy of an image file as JPEG. */
export async function editImage(uri: string, edit: ImageEdit): Promise<SavedImage> {
  const context = ImageManipulator.manipulate(uri);
  if (edit.crop) {
    const { x, y, width, height } = edit.crop;
    context.crop({ originX: x, originY: y, width, height });
  }
  if (edit.resize) context.resize(edit.resize);
  const image = await context.renderAsync();
  return image.saveAsync({ format: SaveFormat.JPEG, compress: edit.quality, base64: edit.base64 });
}
