import { Directory } from 'expo-file-system';
import { readFile } from './cache-files';

/** The name and the MIME type of the saved file. */
export type SavedFile = { name: string; type: string };

/** The user chooses a folder, and a copy of the file is saved there. False when they change their mind. */
export async function saveToChosenFolder(uri: string, { name, type }: SavedFile): Promise<boolean> {
  const folder = await chooseFolder();
  if (!folder) return false;
  const saved = folder.createFile(name, type);
  try {
    await saved.write(await readFile(uri), { encoding: 'base64' });
  } catch (error) {
    // The user would take half a file for the whole one. `exists` is false for a folder, which `delete` would empty.
    if (saved.exists) saved.delete();
    throw error;
  }
  return true;
}

async function chooseFolder(): Promise<Directory | null> {
  try {
    return await Directory.pickDirectoryAsync();
  } catch (error) {
    if ((error as { code?: string }).code === 'ERR_PICKER_CANCELLED') return null;
    throw error;
  }
}
