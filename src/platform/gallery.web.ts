import { cacheFileName } from './cache-files.web.ts';

export const allowSavingToGallery = async (): Promise<boolean> => true;

/** A browser has no gallery: the image is downloaded like any other file. */
export async function saveToGallery(fileUri: string): Promise<void> {
  const link = document.createElement('a');
  link.href = fileUri;
  link.download = cacheFileName(fileUri);
  link.click();
}
