import { cacheFileName } from '../files/cache-files.web.ts';
import { saveToChosenFolder } from '../files/save-to-folder.web.ts';

export const allowSavingToGallery = async (): Promise<boolean> => true;

/** A browser has no gallery: the image is downloaded like any other file. */
export async function saveToGallery(fileUri: string): Promise<void> {
  await saveToChosenFolder(fileUri, { name: cacheFileName(fileUri), type: '' });
}
