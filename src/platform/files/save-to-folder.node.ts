import { readFile } from './cache-files.node.ts';
import type { SavedFile } from './save-to-folder.ts';

export type { SavedFile } from './save-to-folder.ts';

/** The folder that the user of a test's phone chooses, and what was saved there, in base64. */
export const folder = { isChosen: true, files: new Map<string, SavedFile & { base64: string }>() };

export async function saveToChosenFolder(uri: string, file: SavedFile): Promise<boolean> {
  if (!folder.isChosen) return false;
  folder.files.set(file.name, { ...file, base64: await readFile(uri) });
  return true;
}
