import type { SavedFile } from './save-to-folder';

export type { SavedFile } from './save-to-folder';

/** In a browser this is a download: its own settings say where to. */
export async function saveToChosenFolder(uri: string, { name }: SavedFile): Promise<boolean> {
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
  return true;
}
