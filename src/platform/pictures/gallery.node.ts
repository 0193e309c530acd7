import { cacheFiles } from '../files/cache-files.node.ts';

/** The gallery of a test's phone: what was added to it, by file address, and what was in these files. */
export const savedImages: string[] = [];
export const savedContents = new Map<string, Buffer | undefined>();
export const galleryAccess = { allowed: true };

export const allowSavingToGallery = async (): Promise<boolean> => galleryAccess.allowed;

export async function saveToGallery(fileUri: string): Promise<void> {
  savedImages.push(fileUri);
  savedContents.set(fileUri, cacheFiles.get(fileUri));
}
