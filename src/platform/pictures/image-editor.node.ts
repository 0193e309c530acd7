import type { ImageEdit, ImageSize, SavedImage } from './image-editor.ts';

export type { ImageArea, ImageEdit, ImageSize, SavedImage } from './image-editor.ts';

/** The image files of a test, by address; an unknown one can't be read. */
export const imageFiles = new Map<string, ImageSize>();

export async function measureImage(uri: string): Promise<ImageSize> {
  const size = imageFiles.get(uri);
  if (!size) throw new Error(`No image at ${uri}`);
  return size;
}

export async function editImage(uri: string, edit: ImageEdit): Promise<SavedImage> {
  const size = await measureImage(uri);
  const { width, height } = { ...size, ...edit.crop, ...edit.resize };
  const saved = `${uri}#${imageFiles.size}`;
  imageFiles.set(saved, { width, height });
  return { uri: saved, width, height, ...(edit.base64 ? { base64: 'c2F2ZWQ=' } : {}) };
}
