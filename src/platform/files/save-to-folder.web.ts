import type { SavedFile } from './save-to-folder';

export type { SavedFile } from './save-to-folder';

/** Downloads the file: the browser's settings decide on the folder. */
export async function saveToChosenFolder(uri: string, { name }: SavedFile): Promise<boolean> {
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
  return true;
}
