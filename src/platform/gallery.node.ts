/** The gallery of a test's phone: what was added to it, by file address. */
export const savedImages: string[] = [];
export const galleryAccess = { allowed: true };

export const allowSavingToGallery = async (): Promise<boolean> => galleryAccess.allowed;

export async function saveToGallery(fileUri: string): Promise<void> {
  savedImages.push(fileUri);
}
